import { finalize, type Observable } from 'rxjs';
import type { SubsPairMgr } from './SubsPairMgr';
import type { SendSubscriptions, SubscribePair } from './subscriptions';

export interface QuotationConfig {
  /** Whether to start without the tickers of the last run, and to store none for the next. */
  disableCache?: boolean;
  /** Minimum milliseconds between two batches of tickers. Without it, each push is emitted at once. */
  tickerInterval?: number;
  /**
   * Called when a working connection has become silent: the device's other connections may have
   * failed, too.
   */
  onSilence?(): void;
}

/**
 * One channel of the connection to the quotation service, such as the tickers or the order books.
 */
export abstract class BaseWebSocket {
  constructor(
    readonly websocketConfig: QuotationConfig,
    readonly sendMethod: SendSubscriptions,
  ) {}

  readonly send: SendSubscriptions = (channel, list) => this.sendMethod(channel, list);

  /**
   * Subscribes to the pairs at once, and unsubscribes from them when the returned stream ends. So
   * callers must subscribe to the returned stream, and only once.
   */
  protected withSubscription<T>(
    pool: SubsPairMgr,
    pairs: readonly SubscribePair[],
    stream: Observable<T>,
  ): Observable<T> {
    pool.addSubscribePair(pairs);
    return stream.pipe(finalize(() => pool.removeSubscribePair(pairs)));
  }

  /** Sends all subscriptions of the channel again. Returns whether there are any. */
  protected resendSubscriptions(pool: SubsPairMgr): boolean {
    const list = pool.getSubscribePair();
    if (list.length > 0) this.send(pool.type, list);
    return list.length > 0;
  }
}
