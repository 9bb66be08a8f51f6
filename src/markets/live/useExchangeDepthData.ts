import type { DepthData } from '@kestrelvane/trade_processors';

/** The order book of a pair, once one has come. */
export const useExchangeDepthData = (
  _exchange: string | undefined,
  _base: string | undefined,
  _quote: string | undefined,
): DepthData | undefined => undefined;
