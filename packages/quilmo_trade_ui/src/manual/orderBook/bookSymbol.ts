import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** The properties of a pair that an order book needs. */
export type BookSymbol = Pick<ExchangeSymbol, 'base' | 'quote' | 'baseDisplay'> &
  Partial<Pick<ExchangeSymbol, 'precision' | 'amount'>>;

/** The number of decimals for pairs for which the exchange gives none. */
const DEFAULT_DECIMALS = 4;

export const priceDecimalsOf = (symbol: BookSymbol | undefined): number =>
  symbol?.precision || DEFAULT_DECIMALS;

export const amountDecimalsOf = (symbol: BookSymbol | undefined): number =>
  symbol?.amount || DEFAULT_DECIMALS;
