import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** What an order book needs to know of its pair. */
export type BookSymbol = Pick<ExchangeSymbol, 'base' | 'quote' | 'baseDisplay'> &
  Partial<Pick<ExchangeSymbol, 'precision' | 'amount'>>;

/** A pair without decimals of its own is shown with four. */
const DEFAULT_PLACES = 4;

export const pricePlacesOf = (symbol: BookSymbol | undefined): number =>
  symbol?.precision || DEFAULT_PLACES;

export const amountPlacesOf = (symbol: BookSymbol | undefined): number =>
  symbol?.amount || DEFAULT_PLACES;
