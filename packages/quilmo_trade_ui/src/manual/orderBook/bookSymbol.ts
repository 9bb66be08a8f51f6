import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** What an order book needs to know of its pair. */
export type BookSymbol = Pick<ExchangeSymbol, 'base' | 'quote' | 'baseDisplay'> &
  Partial<Pick<ExchangeSymbol, 'precision' | 'amount'>>;

/** A pair without decimals of its own is shown with four. */
const DEFAULT_DECIMALS = 4;

export const priceDecimalsOf = (symbol: BookSymbol | undefined): number =>
  symbol?.precision || DEFAULT_DECIMALS;

export const amountDecimalsOf = (symbol: BookSymbol | undefined): number =>
  symbol?.amount || DEFAULT_DECIMALS;
