import type { Ticker } from '@kestrelvane/trade_lib';
import { type TickerMap, tickerKey } from '../../device/GlobalTickerCache';

/** The map with the newer tickers in their places; the very same map when nothing has changed. */
export function mergeTickers(held: TickerMap, pushed: readonly Ticker[]): TickerMap {
  let changed = held;
  for (const ticker of pushed) {
    const key = tickerKey(ticker);
    if (held[key] === ticker) continue;
    if (changed === held) changed = { ...held };
    changed[key] = ticker;
  }
  return changed;
}
