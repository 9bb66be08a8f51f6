import type { ExchangeSymbol } from '../pairs/exchangeSymbols';

/** An entry of an exchange's list of pairs, by default BTC/USDT. */
export const listedPair = (fields: Partial<ExchangeSymbol> = {}): ExchangeSymbol => ({
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  baseDisplay: 'BTC',
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 5,
  marketOrderEnable: true,
  ...fields,
});
