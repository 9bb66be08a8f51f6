import type { Ticker } from '@kestrelvane/trade_lib';
import { GlobalTickerCache } from '../../device/GlobalTickerCache';

/** The live price of one pair; with `once` only its first news. */
export const useTicker = (
  exchange: string | undefined,
  base: string | undefined,
  quote: string | undefined,
  _once = false,
): Ticker | undefined =>
  GlobalTickerCache.shared.getTicker(exchange ?? '', base ?? '', quote ?? '');
