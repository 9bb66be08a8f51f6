import { isRefusal, State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import {
  catchError,
  concat,
  concatMap,
  defer,
  EMPTY,
  exhaustMap,
  ignoreElements,
  map,
  merge,
  type Observable,
  of,
  repeat,
  takeWhile,
  tap,
  timer,
} from 'rxjs';
import { msSince } from '../device/msSince';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/AppStoreState';
import { withTimeout } from './withTimeout';

/** How soon a request is sent again that has got no answer. */
const RETRY_MS = 4000;

/**
 * A key without an answer for this time is late. A request that hangs fails after 10 seconds, and
 * usually its first retry has succeeded by then.
 */
const LATE_MS = 13_000;

/**
 * When a screen starts to poll a key that is late already, the key's next answer has this time to
 * arrive before the screen calls it late, too.
 */
const NEXT_ANSWER_MS = 2000;

interface KeyResult<Answer> {
  state: State;
  answer?: Answer;
  /** Whether the key has not answered for a while, so that `answer` is old. */
  isLate?: boolean;
}

/** The results of a request for each of the user's exchange keys, by key id. */
export type KeyResults<Answer> = ReadonlyMap<string, KeyResult<Answer>>;

type UpdateResults<Answer> = (results: KeyResults<Answer>) => KeyResults<Answer>;

/**
 * Sends a request with each exchange key, and again `pollMs` after its answer. Emits a function for
 * each event, which adds it to the results: a screen can show an answer before slower keys have
 * answered.
 *
 * `unansweredMs` holds how long each key was polled without an answer. Pass the same map again when
 * polling again: otherwise keys would never be late for users who refresh or change screens every few
 * seconds.
 */
export function pollKeys<Answer>(
  keyInfos: readonly KeyInfo[],
  request: (api: TradeAPIImpl, keyInfo: KeyInfo) => Observable<Answer>,
  pollMs: number,
  unansweredMs = new Map<string, number>(),
): Observable<UpdateResults<Answer>> {
  const pollKey = (keyInfo: KeyInfo) => {
    const { key_id } = keyInfo;
    const addAnswer =
      (answer: Answer): UpdateResults<Answer> =>
      (results) =>
        new Map(results).set(key_id, { state: State.DONE, answer });
    const addFailure: UpdateResults<Answer> = (results) => {
      const result = results.get(key_id);
      // After a failure, keep showing the answer of an earlier request.
      if (result?.state === State.DONE) return results;
      return new Map(results).set(key_id, { ...result, state: State.FAILED });
    };
    const markLate: UpdateResults<Answer> = (results) =>
      new Map(results).set(key_id, { state: State.ING, ...results.get(key_id), isLate: true });

    const attempt = defer(loadDataProviders).pipe(
      concatMap((providers) => {
        const { api } = providers.getExchangeDataProviderByKeyInfo(keyInfo);
        return withTimeout(() => request(api, keyInfo));
      }),
      map(addAnswer),
      catchError((failure) => {
        // Sends hardly more requests than usual to an exchange that refuses them.
        const restOfPause = timer(pollMs - RETRY_MS).pipe(ignoreElements());
        return concat(of(addFailure), isRefusal(failure) ? restOfPause : EMPTY);
      }),
    );
    const attempts = timer(0, RETRY_MS).pipe(exhaustMap(() => attempt));
    const pollUntilAnswer = defer(() => {
      const waitedMs = unansweredMs.get(key_id) ?? 0;
      const startedAt = Date.now();
      const lateness = timer(Math.max(NEXT_ANSWER_MS, LATE_MS - waitedMs));
      return merge(attempts, lateness.pipe(map(() => markLate))).pipe(
        // Ends with the answer.
        takeWhile((update) => update === addFailure || update === markLate, true),
        tap({
          complete: () => unansweredMs.delete(key_id),
          // The time until a screen polls the key again doesn't count.
          unsubscribe: () => unansweredMs.set(key_id, waitedMs + msSince(startedAt)),
        }),
      );
    });
    return pollUntilAnswer.pipe(repeat({ delay: pollMs }));
  };
  return merge(...keyInfos.map(pollKey));
}
