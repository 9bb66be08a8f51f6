import { defer, endWith, map, merge, type Observable, takeWhile, tap, timer } from 'rxjs';

/**
 * When a screen begins to wait for a service that is late already, the next answer has this time to
 * arrive before the screen calls it late, too.
 */
const NEXT_ANSWER_MS = 2000;

const END = Symbol('end');

/** How long each service was asked without an answer, by a name for the service. */
export type UnansweredTimes = Map<string, number>;

/**
 * Mirrors `answer`, which ends when a service has answered, and emits `late` when this takes longer than
 * `timeoutMs`. Pass the same times again for each screen: otherwise the service would never be late for
 * users who refresh or change screens every few seconds.
 */
export const emitWhenLate = <Value>(
  answer: Observable<Value>,
  late: Value,
  { service, times, timeoutMs }: { service: string; times: UnansweredTimes; timeoutMs: number },
): Observable<Value> =>
  defer(() => {
    const waitedMs = times.get(service) ?? 0;
    const startedAt = Date.now();
    const lateness = timer(Math.max(NEXT_ANSWER_MS, timeoutMs - waitedMs)).pipe(map(() => late));
    return merge(answer.pipe(endWith(END)), lateness).pipe(
      takeWhile((value): value is Value => value !== END),
      tap({
        complete: () => times.delete(service),
        // The time until a screen waits again doesn't count. The device's clock may have been set back.
        unsubscribe: () => times.set(service, waitedMs + Math.max(0, Date.now() - startedAt)),
      }),
    );
  });
