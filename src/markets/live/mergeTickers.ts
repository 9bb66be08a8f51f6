import type { Ticker } from '@kestrelvane/trade_lib';
import { type TickerMap, tickerKey } from '../../device/GlobalTickerCache';

/** Adds pushed tickers to a map. Returns the same map when nothing has changed. */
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
