/*
 * Defines the part of a symbol that the order book needs, and supplies decimals for pairs that
 * don't state them.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

export type BookSymbol = Pick<ExchangeSymbol, 'base' | 'quote' | 'baseDisplay'> &
  Partial<Pick<ExchangeSymbol, 'precision' | 'amount'>>;

/**
 * Also applies when a symbol states 0, because `||` treats 0 as missing.
 */
const DEFAULT_DECIMALS = 4;

export const priceDecimalsOf = (symbol: BookSymbol | undefined): number =>
  symbol?.precision || DEFAULT_DECIMALS;

export const amountDecimalsOf = (symbol: BookSymbol | undefined): number =>
  symbol?.amount || DEFAULT_DECIMALS;
