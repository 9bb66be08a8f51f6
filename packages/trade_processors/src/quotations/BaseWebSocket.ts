import { finalize, type Observable } from 'rxjs';
import type { SubsPairMgr } from './SubsPairMgr';
import type { SendSubscriptions, SubscribePair } from './subscriptions';

export interface QuotationConfig {
  /** Starts without the tickers of the last run. */
  disableCache?: boolean;
  /** Tickers are handed on at most once in so many milliseconds. Absent: every push at once. */
  tickerInterval?: number;
  /** A connection that had brought prices was found dead: others of the device may be, too. */
  onSilence?(): void;
}

/** One channel of the quotation socket. */
export abstract class BaseWebSocket {
  constructor(
    readonly websocketConfig: QuotationConfig,
    readonly sendMethod: SendSubscriptions,
  ) {}

  readonly send: SendSubscriptions = (channel, list) => this.sendMethod(channel, list);

  /**
   * Subscribes the pairs at once, and gives them back when the stream's one subscriber leaves: who
   * asks for a stream must subscribe to it.
   */
  protected withSubscription<T>(
    pool: SubsPairMgr,
    pairs: readonly SubscribePair[],
    stream: Observable<T>,
  ): Observable<T> {
    pool.addSubscribePair(pairs);
    return stream.pipe(finalize(() => pool.removeSubscribePair(pairs)));
  }

  /** Returns whether there are any subscriptions. */
  protected resendSubscriptions(pool: SubsPairMgr): boolean {
    const list = pool.getSubscribePair();
    if (list.length > 0) this.send(pool.type, list);
    return list.length > 0;
  }
}
