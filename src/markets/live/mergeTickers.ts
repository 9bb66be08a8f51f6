import type { Ticker } from '@kestrelvane/trade_lib';
import { type TickerMap, tickerKey } from '../../device/GlobalTickerCache';

/** The map with the newer tickers in their places; the very same map when nothing has changed. */
export function mergeTickers(current: TickerMap, pushed: readonly Ticker[]): TickerMap {
  let merged = current;
  for (const ticker of pushed) {
    const key = tickerKey(ticker);
    if (current[key] === ticker) continue;
    if (merged === current) merged = { ...current };
    merged[key] = ticker;
  }
  return merged;
}
