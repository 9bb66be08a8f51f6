import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** A bot's pair. Only the names are known for exchanges without a list of pairs. */
export type DetailSymbol = Pick<ExchangeSymbol, 'base' | 'quote' | 'baseDisplay'> &
  Partial<ExchangeSymbol>;
