import type { OrderBookPush } from './OrderBookWebSocket';
import type { QuotationFrame } from './quotationFrames';
import { SubscribeEventType } from './SubscribeEventType';
import type { TickerPush } from './tickerPushes';

interface Push {
  e: string;
  b: string;
  q: string;
}

/** Keeps the newest push of each pair, and gives them all on at most once in `interval`. */
function pace<Item extends Push>(interval: number, handOn: (items: Item[]) => void) {
  const waiting = new Map<string, Item>();
  let isAwaited = false;
  let handedOnAt = 0;

  const flush = () => {
    const items = [...waiting.values()];
    waiting.clear();
    isAwaited = false;
    handedOnAt = Date.now();
    handOn(items);
  };

  return (items: readonly (Item | null | undefined)[]) => {
    for (const item of items) if (item) waiting.set(`${item.e}/${item.b}/${item.q}`, item);
    if (isAwaited || waiting.size === 0) return;
    isAwaited = true;
    // A clock that was put back must not hold prices up for as long.
    const wait = Math.min(interval, handedOnAt + interval - Date.now());
    setTimeout(flush, Math.max(wait, 0));
  };
}

/**
 * Holds back tickers and order books that come faster than anybody can read them: at most once in
 * `interval` milliseconds the newest of each pair goes on, and nothing else is done with the others.
 * Frames of other channels go on at once, and without an interval all do.
 */
export function throttleLatest(
  interval: number | undefined,
  handOn: (frame: QuotationFrame) => void,
): (frame: QuotationFrame) => void {
  if (interval === undefined) return handOn;
  const takeTickers = pace<TickerPush>(interval, (data) =>
    handOn({ channel: SubscribeEventType.ticker, data }),
  );
  const takeBooks = pace<OrderBookPush>(interval, (books) => {
    for (const book of books) handOn({ channel: SubscribeEventType.orderBook, data: [book] });
  });
  return (frame) => {
    if (frame.channel === SubscribeEventType.ticker) takeTickers(frame.data);
    // A frame holds one book; further ones are dropped.
    else if (frame.channel === SubscribeEventType.orderBook) takeBooks(frame.data.slice(0, 1));
    else handOn(frame);
  };
}
