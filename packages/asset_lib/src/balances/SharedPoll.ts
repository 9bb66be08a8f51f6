import type { ApiKeyInfo } from '@kestrelvane/trade_lib';
import { type Observable, ReplaySubject, share, tap } from 'rxjs';
import { isSameKey } from './keys';

export const BalanceRunningStatus = { running: 0, stopped: 1 } as const;
export type BalanceRunningStatus = (typeof BalanceRunningStatus)[keyof typeof BalanceRunningStatus];

/**
 * One poll of one key, however many listen. It runs while somebody does; who comes later, or comes
 * back, gets the last answer at once.
 */
export class SharedPoll<T> {
  currentKey?: ApiKeyInfo;
  runningStatus: BalanceRunningStatus = BalanceRunningStatus.stopped;
  private shared?: Observable<T>;

  /** `first` stands for the answer until there is one. */
  constructor(private readonly initialValue?: T) {}

  listen(key: ApiKeyInfo, poll: () => Observable<T>): Observable<T> {
    if (this.shared && isSameKey(this.currentKey, key)) return this.shared;
    // A holder of its own for each key: no listener gets another key's figures.
    const lastValue = new ReplaySubject<T>(1);
    if (this.initialValue !== undefined) lastValue.next(this.initialValue);
    const shared: Observable<T> = poll().pipe(
      tap({
        error: () => {
          // What has failed would only repeat its failure.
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
