/*
 * Passes on the bars of price charts. Pushes for all subscribed charts go through one cache, and
 * each stream picks out those of its own pair and interval.
 */
import { filter, type Observable } from 'rxjs';
import { BaseWebSocket } from './BaseWebSocket';
import { CacheData } from './CacheData';
import { SubscribeEventType } from './SubscribeEventType';
import { SubsPairMgr } from './SubsPairMgr';

/**
 * One bar of a price chart, as the service pushes it. Its prices and volumes are in further fields.
 */
export interface KlinePush {
  e: string;
  b: string;
  q: string;
  /** The interval that the bar covers. */
  i: string;
  [figure: string]: unknown;
}

export class KlineWebSocket extends BaseWebSocket {
  readonly klineCacheData = new CacheData<KlinePush[]>([]);
  readonly klinePairPoolMgr = new SubsPairMgr(SubscribeEventType.kline, this.send);

  reconnectWhenWsOpen(): boolean {
    return this.resendSubscriptions(this.klinePairPoolMgr);
  }

  handleKlineData(items: KlinePush[] | null | undefined): void {
    // An empty push is dropped, so the last bars stay in the cache.
    if (items?.length) this.klineCacheData.updateCache(items);
  }

  getKlineObservable(
    market: string,
    base: string,
    quote: string,
    interval: string,
  ): Observable<KlinePush[]> {
    // Only the first bar is compared, so a push must not mix charts. Nothing is replayed: a new
    // subscriber waits for the next push.
    const bars = this.klineCacheData
      .getDataSubject()
      .pipe(
        filter(
          ([first]) =>
            first?.e === market && first.b === base && first.q === quote && first.i === interval,
        ),
      );
    return this.withSubscription(this.klinePairPoolMgr, [{ market, base, quote, interval }], bars);
  }
}
