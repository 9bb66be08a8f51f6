import type { MarketTrade } from '@kestrelvane/trade_processors';

/** The last public trades of a pair, newest first, once some have come. */
export const useExchangeTrades = (
  _exchange: string | undefined,
  _base: string | undefined,
  _quote: string | undefined,
): MarketTrade[] | undefined => undefined;
