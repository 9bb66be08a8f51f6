import type { ApiKeyInfo } from '@kestrelvane/trade_lib';
import { type Observable, ReplaySubject, share, tap } from 'rxjs';
import { isSameKey } from './keys';

export const BalanceRunningStatus = { running: 0, stopped: 1 } as const;
export type BalanceRunningStatus = (typeof BalanceRunningStatus)[keyof typeof BalanceRunningStatus];

/**
 * A poll for the data of one exchange key at a time, which all subscribers share. It runs while
 * there are subscribers. Later subscribers get the last value immediately.
 */
export class SharedPoll<T> {
  currentKey?: ApiKeyInfo;
  runningStatus: BalanceRunningStatus = BalanceRunningStatus.stopped;
  private shared?: Observable<T>;

  /** `initialValue` is emitted until the first response arrives. */
  constructor(private readonly initialValue?: T) {}

  listen(key: ApiKeyInfo, poll: () => Observable<T>): Observable<T> {
    if (this.shared && isSameKey(this.currentKey, key)) return this.shared;
    // Each exchange key gets a new subject, so that no subscriber receives the values of another
    // key.
    const lastValue = new ReplaySubject<T>(1);
    if (this.initialValue !== undefined) lastValue.next(this.initialValue);
    const shared: Observable<T> = poll().pipe(
      tap({
        error: () => {
          // After a failure, removes the shared stream: it would only repeat its error to new
          // subscribers.
          if (this.shared === shared) this.stop();
        },
      }),
      share({ connector: () => lastValue }),
    );
    this.currentKey = key;
    this.runningStatus = BalanceRunningStatus.running;
    this.shared = shared;
    return shared;
  }

  private stop(): void {
    this.shared = undefined;
    this.runningStatus = BalanceRunningStatus.stopped;
  }
}
