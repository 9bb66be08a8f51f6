import { State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import {
  catchError,
  concatMap,
  defer,
  EMPTY,
  ignoreElements,
  merge,
  type Observable,
  tap,
  timeout,
} from 'rxjs';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/keyInfoSlice';

const PATIENCE_MS = 5000;

/** What one screen has learnt of the keys, by key id. */
export interface Learnt<Answer> {
  readonly states: Map<string, State>;
  readonly answers: Map<string, Answer>;
}

export const nothingLearnt = <Answer>(): Learnt<Answer> => ({
  states: new Map(),
  answers: new Map(),
});

/** Asks all keys at once, and ends when each has answered or failed. */
export function askKeys<Answer>(
  keyInfos: readonly KeyInfo[],
  ask: (api: TradeAPIImpl, keyInfo: KeyInfo) => Observable<Answer>,
  { states, answers }: Learnt<Answer>,
): Observable<never> {
  const askOne = (keyInfo: KeyInfo) => {
    const { key_id } = keyInfo;
    return defer(loadDataProviders).pipe(
      concatMap((providers) => {
        const { api } = providers.getExchangeDataProviderByKeyInfo(keyInfo);
        return ask(api, keyInfo).pipe(timeout(PATIENCE_MS));
      }),
      tap((answer) => {
        states.set(key_id, State.DONE);
        answers.set(key_id, answer);
      }),
      catchError(() => {
        // An answer from before is still the best that is known.
        if (states.get(key_id) !== State.DONE) states.set(key_id, State.FAILED);
        return EMPTY;
      }),
    );
  };
  return merge(...keyInfos.map(askOne)).pipe(ignoreElements());
}
