import { State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { catchError, concatMap, defer, filter, map, merge, type Observable, of } from 'rxjs';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/keyInfoSlice';
import { withTimeout } from './withTimeout';

/** What one screen has received for each of the user's exchange keys, by key id. */
export interface KeyResults<Answer> {
  readonly states: Map<string, State>;
  readonly answers: Map<string, Answer>;
}

export const noResults = <Answer>(): KeyResults<Answer> => ({
  states: new Map(),
  answers: new Map(),
});

/**
 * Sends a request with each exchange key in parallel, and writes the answers into `results`. Emits
 * a key whenever its state changes, so that a screen can show it before slower keys have answered.
 */
export function fetchFromKeys<Answer>(
  keyInfos: readonly KeyInfo[],
  request: (api: TradeAPIImpl, keyInfo: KeyInfo) => Observable<Answer>,
  { states, answers }: KeyResults<Answer>,
): Observable<KeyInfo> {
  const fetchOne = (keyInfo: KeyInfo) => {
    const { key_id } = keyInfo;
    const stateBefore = states.get(key_id);
    return defer(loadDataProviders).pipe(
      concatMap((providers) => {
        const { api } = providers.getExchangeDataProviderByKeyInfo(keyInfo);
        return withTimeout(() => request(api, keyInfo));
      }),
      map((answer) => {
        states.set(key_id, State.DONE);
        answers.set(key_id, answer);
        return keyInfo;
      }),
      catchError(() => {
        // After a failure, keep showing the answer of an earlier request.
        if (states.get(key_id) !== State.DONE) states.set(key_id, State.FAILED);
        return of(keyInfo);
      }),
      filter(() => states.get(key_id) !== stateBefore),
    );
  };
  return merge(...keyInfos.map(fetchOne));
}
