import type { ExchangeSymbol } from '../pairs/exchangeSymbols';

/** A spot pair as an adapter knows it once its exchange has listed it. */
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
