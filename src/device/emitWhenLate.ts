import {
  defer,
  endWith,
  map,
  merge,
  type Observable,
  of,
  switchMap,
  take,
  takeWhile,
  tap,
  timer,
} from 'rxjs';

/**
 * When a screen begins to wait for a service that is late already, the next answer has this time to
 * arrive before the screen calls it late, too.
 */
const NEXT_ANSWER_MS = 2000;

const END = Symbol('end');

/** How long each service was asked without an answer, by a name for the service. */
export type UnansweredTimes = Map<string, number>;

interface LateOptions {
  service: string;
  times: UnansweredTimes;
  timeoutMs: number;
  /** Emits when the first request is sent; absent when it is sent at once. */
  sent?: Observable<unknown>;
}

/**
 * Mirrors `answer`, which ends when a service has answered, and emits `late` when this takes longer than
 * `timeoutMs`. Pass the same times again for each screen: otherwise the service would never be late for
 * users who refresh or change screens every few seconds.
 */
export const emitWhenLate = <Value>(
  answer: Observable<Value>,
  late: Value,
  { service, times, timeoutMs, sent = of(undefined) }: LateOptions,
): Observable<Value> =>
  defer(() => {
    const waitedMs = times.get(service) ?? 0;
    let sentAt: number | undefined;
    const lateness = sent.pipe(
      take(1),
      switchMap(() => {
        sentAt = Date.now();
        return timer(Math.max(NEXT_ANSWER_MS, timeoutMs - waitedMs));
      }),
      map(() => late),
    );
    return merge(lateness, answer.pipe(endWith(END))).pipe(
      takeWhile((value): value is Value => value !== END),
      tap({
        complete: () => times.delete(service),
        // The time until a screen waits again doesn't count. The device's clock may have been set back.
        unsubscribe: () => {
          if (sentAt !== undefined) {
            times.set(service, waitedMs + Math.max(0, Date.now() - sentAt));
          }
        },
      }),
    );
  });
