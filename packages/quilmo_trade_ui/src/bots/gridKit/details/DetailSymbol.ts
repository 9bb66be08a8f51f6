import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/**
 * The pair of a bot. If the exchange has no list of pairs, only the names of the coins are known.
 */
export type DetailSymbol = Pick<ExchangeSymbol, 'base' | 'quote' | 'baseDisplay'> &
  Partial<ExchangeSymbol>;
