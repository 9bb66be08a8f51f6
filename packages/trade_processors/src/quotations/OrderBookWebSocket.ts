/*
 * Passes on order books. The one cache holds just the latest book, whichever pair it belongs to,
 * and each stream lets through the books of its own pairs. A push replaces the previous book as a
 * whole.
 */
import { filter, type Observable } from 'rxjs';
import { BaseWebSocket } from './BaseWebSocket';
import { CacheData } from './CacheData';
import { SubscribeEventType } from './SubscribeEventType';
import { SubsPairMgr } from './SubsPairMgr';
import type { SubscribePair } from './subscriptions';

export interface DepthLevel {
  price: number;
  quantity: number;
}

/** One order book, each side best level first. */
export interface DepthData {
  market: string;
  base: string;
  quote: string;
  bids: DepthLevel[];
  asks: DepthLevel[];
}

export interface OrderBookPush {
  e: string;
  b: string;
  q: string;
  /** The bids (`d`) and the asks (`a`). Each level is a price and a quantity. */
  d?: [string, string][] | null;
  a?: [string, string][] | null;
}

/**
 * A side that is missing or null becomes an empty list. The levels keep the order in which they
 * were pushed; nothing is sorted here.
 */
const readLevels = (levels: OrderBookPush['d']): DepthLevel[] =>
  (levels ?? []).map(([price, quantity]) => ({
    price: Number.parseFloat(price),
    quantity: Number.parseFloat(quantity),
  }));

/**
 * The exchange must match as well, as the same pair can be traded on several.
 */
const isOfPair = (book: DepthData, { market, base, quote }: SubscribePair) =>
  book.market === market && book.base === base && book.quote === quote;

export class OrderBookWebSocket extends BaseWebSocket {
  /**
   * Undefined until the first book arrives.
   */
  readonly orderBookCacheData = new CacheData<DepthData | undefined>(undefined);
  readonly orderBookPairPoolMgr = new SubsPairMgr(SubscribeEventType.orderBook, this.send);

  reconnectWhenWsOpen(): boolean {
    return this.resendSubscriptions(this.orderBookPairPoolMgr);
  }

  /** Reads the order book of a push. A push contains only one: further ones are ignored. */
  handleOrderBookData(items: readonly (OrderBookPush | null)[] | null | undefined): void {
    const book = items?.[0];
    // Without a book the cache stays as it is and nothing is emitted.
    if (!book) return;
    this.orderBookCacheData.updateCache({
      market: book.e,
      base: book.b,
      quote: book.q,
      bids: readLevels(book.d),
      asks: readLevels(book.a),
    });
  }

  getOrderBookObservable(market: string, base: string, quote: string): Observable<DepthData> {
    return this.getOrderBookBatchObservable([{ market, base, quote }]);
  }

  /**
   * Emits one book at a time, not a list: with two pairs their books come in turn as they are
   * pushed, and the caller tells them apart by `market`, `base` and `quote`.
   */
  getOrderBookBatchObservable(pairs: readonly SubscribePair[]): Observable<DepthData> {
    const books = this.orderBookCacheData
      .getDataSubject()
      .pipe(
        filter(
          (book): book is DepthData =>
            book !== undefined && pairs.some((pair) => isOfPair(book, pair)),
        ),
      );
    return this.withSubscription(this.orderBookPairPoolMgr, pairs, books);
  }
}
