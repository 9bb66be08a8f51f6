import { State, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { catchError, concatMap, defer, map, merge, type Observable, of } from 'rxjs';
import { loadDataProviders } from '../markets/loadDataProviders';
import type { KeyInfo } from '../store/AppStoreState';
import { withTimeout } from './withTimeout';

interface KeyResult<Answer> {
  state: State;
  answer?: Answer;
}

/** What one screen has received for each of the user's exchange keys, by key id. */
export type KeyResults<Answer> = ReadonlyMap<string, KeyResult<Answer>>;

type AddResponse<Answer> = (results: KeyResults<Answer>) => KeyResults<Answer>;

/**
 * Sends a request with each exchange key in parallel. Emits a function for each response, which
 * adds it to the results: a screen can show it before slower keys have answered.
 */
export function fetchFromKeys<Answer>(
  keyInfos: readonly KeyInfo[],
  request: (api: TradeAPIImpl, keyInfo: KeyInfo) => Observable<Answer>,
): Observable<AddResponse<Answer>> {
  const fetchOne = (keyInfo: KeyInfo) => {
    const { key_id } = keyInfo;
    const addAnswer =
      (answer: Answer): AddResponse<Answer> =>
      (results) =>
        new Map(results).set(key_id, { state: State.DONE, answer });
    const addFailure: AddResponse<Answer> = (results) => {
      const result = results.get(key_id);
      // After a failure, keep showing the answer of an earlier request.
      if (result?.state === State.DONE) return results;
      return new Map(results).set(key_id, { ...result, state: State.FAILED });
    };
    return defer(loadDataProviders).pipe(
      concatMap((providers) => {
        const { api } = providers.getExchangeDataProviderByKeyInfo(keyInfo);
        return withTimeout(() => request(api, keyInfo));
      }),
      map(addAnswer),
      catchError(() => of(addFailure)),
    );
  };
  return merge(...keyInfos.map(fetchOne));
}
