import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** A bot's pair. Of an exchange without a list of pairs only the names are known. */
export type DetailSymbol = Pick<ExchangeSymbol, 'base' | 'quote' | 'baseDisplay'> &
  Partial<ExchangeSymbol>;
