import { State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import {
  catchError,
  concatMap,
  defer,
  map,
  merge,
  type Observable,
  of,
  repeat,
  Subject,
  takeWhile,
  timer,
} from 'rxjs';
import { emitWhenLate, type UnansweredTimes } from '../device/emitWhenLate';
import { inTurn } from '../device/requestTurns';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/AppStoreState';
import { withTimeout } from './withTimeout';

/**
 * After each failure in a row, the pause grows by the usual one, up to this many. Exchanges ban keys
 * that go on sending requests after a refusal.
 */
const MAX_PAUSES = 3;

/**
 * A key without an answer for this time is late. A request that hangs fails after 10 seconds, and
 * usually its first retry has succeeded by then.
 */
const LATE_MS = 13_000;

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
 * Sends a request with each exchange key, and again `pollMs` after its answer, or later after
 * failures. Emits a function for each event, which adds it to the results: a screen can show an
 * answer before slower keys have answered. `emitWhenLate` explains `times`.
 */
export function pollKeys<Answer>(
  keyInfos: readonly KeyInfo[],
  request: (api: TradeAPIImpl, keyInfo: KeyInfo) => Observable<Answer>,
  pollMs: number,
  times: UnansweredTimes = new Map(),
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

    const sent = new Subject<void>();
    let startedAt = 0;
    const attempt = defer(() => {
      startedAt = Date.now();
      return loadDataProviders();
    }).pipe(
      concatMap((providers) => {
        const { api } = providers.getExchangeDataProviderByKeyInfo(keyInfo);
        return inTurn(() => {
          startedAt = Date.now();
          sent.next();
          return withTimeout(() => request(api, keyInfo));
        });
      }),
      map(addAnswer),
      catchError(() => of(addFailure)),
    );
    // Counts from when the request was sent: after one that hung, the next one follows at once.
    const pauseAfter = (failures: number) => {
      const spent = Math.max(0, Date.now() - startedAt);
      return timer(Math.max(0, pollMs * Math.min(failures, MAX_PAUSES) - spent));
    };
    const untilAnswer = attempt.pipe(
      repeat({ delay: pauseAfter }),
      takeWhile((update) => update === addFailure, true),
    );
    const options = { service: key_id, times, timeoutMs: LATE_MS, sent };
    return emitWhenLate(untilAnswer, markLate, options).pipe(repeat({ delay: pollMs }));
  };
  return merge(...keyInfos.map(pollKey));
}
