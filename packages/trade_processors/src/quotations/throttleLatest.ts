import type { OrderBookPush } from './OrderBookWebSocket';
import type { QuotationFrame } from './quotationFrames';
import { SubscribeEventType } from './SubscribeEventType';
import type { TickerPush } from './tickerPushes';

interface Push {
  e: string;
  b: string;
  q: string;
}

/** If the timer is so late, the device has slept: the collected prices are old, and new ones follow. */
const MAX_DELAY_MS = 5000;

/**
 * Collects the newest push of each pair, and emits them all together, at most once per `interval`.
 */
function throttleByPair<Item extends Push>(interval: number, emit: (items: Item[]) => void) {
  const newestByPair = new Map<string, Item>();
  let isScheduled = false;
  let emittedAt = 0;

  const flush = (scheduledAt: number) => {
    const items = [...newestByPair.values()];
    newestByPair.clear();
    isScheduled = false;
    emittedAt = Date.now();
    if (emittedAt - scheduledAt < MAX_DELAY_MS) emit(items);
  };

  return (items: readonly (Item | null | undefined)[]) => {
    for (const item of items) if (item) newestByPair.set(`${item.e}/${item.b}/${item.q}`, item);
    if (isScheduled || newestByPair.size === 0) return;
    isScheduled = true;
    const now = Date.now();
    // Never waits longer than `interval`: otherwise a clock that was set back would stop the
    // prices.
    const wait = Math.min(interval, emittedAt + interval - now);
    setTimeout(flush, Math.max(wait, 0), now);
  };
}

/**
 * Throttles tickers and order books, which arrive faster than anybody can read them: the newest one of
 * each pair is emitted at most once per `interval` milliseconds, the others are dropped unread. Frames
 * of other channels are emitted at once, and so are all frames without an interval.
 */
export function throttleLatest(
  interval: number | undefined,
  emit: (frame: QuotationFrame) => void,
): (frame: QuotationFrame) => void {
  if (interval === undefined) return emit;
  const emitTickers = throttleByPair<TickerPush>(interval, (data) =>
    emit({ channel: SubscribeEventType.ticker, data }),
  );
  const emitBooks = throttleByPair<OrderBookPush>(interval, (books) => {
    for (const book of books) emit({ channel: SubscribeEventType.orderBook, data: [book] });
  });
  return (frame) => {
    if (frame.channel === SubscribeEventType.ticker) emitTickers(frame.data);
    // A frame contains one order book; further ones are ignored.
    else if (frame.channel === SubscribeEventType.orderBook) emitBooks(frame.data.slice(0, 1));
    else emit(frame);
  };
}
