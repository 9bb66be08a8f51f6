/*
 * Passes on mark prices by pair. Each push becomes a new map in the cache, from which every stream
 * looks up the pairs it was asked for, so a stream emits with each push that has items.
 */
import { map, type Observable } from 'rxjs';
import { BaseWebSocket } from './BaseWebSocket';
import { CacheData } from './CacheData';
import { SubscribeEventType } from './SubscribeEventType';
import { SubsPairMgr } from './SubsPairMgr';
import type { SubscribePair } from './subscriptions';

export interface MarkPrice {
  exchange: string;
  base: string;
  quote: string;
  price: number | string;
  index: number | string;
  /** The funding rate of the pair. */
  rate: number | string;
}

/**
 * The short field names of the service; `handleMarkPriceData` translates them into a `MarkPrice`.
 */
export interface MarkPricePush {
  e: string;
  b: string;
  q: string;
  p: number | string;
  i: number | string;
  r: number | string;
}

/** Mark prices by pair, with keys like "BTC/USDT". */
type MarkPrices = ReadonlyMap<string, MarkPrice>;

export class MarkPriceWebSocket extends BaseWebSocket {
  readonly markPriceCacheData = new CacheData<MarkPrices>(new Map());
  readonly markPricePairPoolMgr = new SubsPairMgr(SubscribeEventType.markPrice, this.send);

  reconnectWhenWsOpen(): boolean {
    return this.resendSubscriptions(this.markPricePairPoolMgr);
  }

  handleMarkPriceData(items: readonly MarkPricePush[] | null | undefined): void {
    if (!items?.length) return;
    // Replaces the map instead of merging into it, so pairs that are absent from this push are
    // gone from the cache.
    this.markPriceCacheData.updateCache(
      new Map(
        items.map(({ e, b, q, p, i, r }) => [
          `${b}/${q}`,
          { exchange: e, base: b, quote: q, price: p, index: i, rate: r },
        ]),
      ),
    );
  }

  /** The mark price of one pair. Emits `undefined` for a push that doesn't contain the pair. */
  getMarkPriceObservable(
    market: string,
    base: string,
    quote: string,
  ): Observable<MarkPrice | undefined> {
    return this.getMarkPriceObservableBatch([{ market, base, quote }]).pipe(
      map(([first]) => first),
    );
  }

  /**
   * The result follows the order of `pairs` but leaves out those without a price. If the second of
   * three is missing, the third is at index 1, so match by `base` and `quote`, not by position.
   */
  getMarkPriceObservableBatch(pairs: readonly SubscribePair[]): Observable<MarkPrice[]> {
    const prices = this.markPriceCacheData
      .getDataSubject()
      .pipe(
        map((markPrices) =>
          pairs.flatMap(({ base, quote }) => markPrices.get(`${base}/${quote}`) ?? []),
        ),
      );
    return this.withSubscription(this.markPricePairPoolMgr, pairs, prices);
  }
}
