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
  timer,
} from 'rxjs';
import { emitWhenLate, type UnansweredTimes } from '../device/emitWhenLate';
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
 * answered. `emitWhenLate` explains `times`.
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
    const untilAnswer = attempts.pipe(takeWhile((update) => update === addFailure, true));
    const options = { service: key_id, times, timeoutMs: LATE_MS };
    return emitWhenLate(untilAnswer, markLate, options).pipe(repeat({ delay: pollMs }));
  };
  return merge(...keyInfos.map(pollKey));
}
