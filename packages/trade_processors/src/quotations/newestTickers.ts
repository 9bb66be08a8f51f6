import type { QuotationFrame } from './quotationFrames';
import { SubscribeEventType } from './SubscribeEventType';
import type { TickerPush } from './tickerPushes';

/**
 * Holds back tickers that come faster than anybody can read them: at most once in `interval`
 * milliseconds the newest of each pair goes on, and nothing else is done with the others. Frames of
 * other channels go on at once, and without an interval all do.
 */
export function newestTickers(
  interval: number | undefined,
  handOn: (frame: QuotationFrame) => void,
): (frame: QuotationFrame) => void {
  if (interval === undefined) return handOn;
  const waiting = new Map<string, TickerPush>();
  let isAwaited = false;
  let handedOnAt = 0;

  const flush = () => {
    const data = [...waiting.values()];
    waiting.clear();
    isAwaited = false;
    handedOnAt = Date.now();
    handOn({ channel: SubscribeEventType.ticker, data });
  };

  return (frame) => {
    if (frame.channel !== SubscribeEventType.ticker) return handOn(frame);
    for (const item of frame.data) if (item) waiting.set(`${item.e}/${item.b}/${item.q}`, item);
    if (isAwaited || waiting.size === 0) return;
    isAwaited = true;
    // A clock that was put back must not hold prices up for as long.
    const wait = Math.min(interval, handedOnAt + interval - Date.now());
    setTimeout(flush, Math.max(wait, 0));
  };
}
