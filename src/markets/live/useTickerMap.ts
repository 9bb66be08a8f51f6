import { GlobalTickerCache, type TickerMap } from '../../device/GlobalTickerCache';

interface TickerPair {
  exchange: string;
  base: string;
  quote: string;
}

/** The live prices of a list of pairs, by "exchange-BASE/QUOTE". */
export const useTickerMap = (
  pairs: readonly TickerPair[] | undefined,
  _enabled = true,
): TickerMap => GlobalTickerCache.shared.getTickerMap(pairs);
