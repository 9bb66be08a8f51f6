import { State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { catchError, concatMap, defer, filter, map, merge, type Observable, of } from 'rxjs';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/keyInfoSlice';
import { withTimeout } from './withTimeout';

/** What one screen has learnt of the keys, by key id. */
export interface KeyResults<Answer> {
  readonly states: Map<string, State>;
  readonly answers: Map<string, Answer>;
}

export const noResults = <Answer>(): KeyResults<Answer> => ({
  states: new Map(),
  answers: new Map(),
});

/**
 * Asks all keys at once, and ends when each has answered or failed. Tells of each key whose state has
 * changed, so that none waits for the slowest.
 */
export function fetchFromKeys<Answer>(
  keyInfos: readonly KeyInfo[],
  ask: (api: TradeAPIImpl, keyInfo: KeyInfo) => Observable<Answer>,
  { states, answers }: KeyResults<Answer>,
): Observable<KeyInfo> {
  const askOne = (keyInfo: KeyInfo) => {
    const { key_id } = keyInfo;
    const before = states.get(key_id);
    return defer(loadDataProviders).pipe(
      concatMap((providers) => {
        const { api } = providers.getExchangeDataProviderByKeyInfo(keyInfo);
        return withTimeout(() => ask(api, keyInfo));
      }),
      map((answer) => {
        states.set(key_id, State.DONE);
        answers.set(key_id, answer);
        return keyInfo;
      }),
      catchError(() => {
        // An answer from before is still the best that is known.
        if (states.get(key_id) !== State.DONE) states.set(key_id, State.FAILED);
        return of(keyInfo);
      }),
      filter(() => states.get(key_id) !== before),
    );
  };
  return merge(...keyInfos.map(askOne));
}
