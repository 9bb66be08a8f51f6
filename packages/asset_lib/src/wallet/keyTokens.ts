import {
  type ApiKeyInfo,
  getTradeDependencyInstance,
  type TradingToken,
} from '@kestrelvane/trade_lib';
import { concatMap, defaultIfEmpty, defer, type Observable, take } from 'rxjs';

export const hosts = () => getTradeDependencyInstance().getRunTimeHost();

/** Hands over the key's tokens, or nothing where there are none: the service then refuses. */
export const withKeyTokens = <T>(
  { market, key, cloudKeyId }: ApiKeyInfo,
  send: (tokens: Partial<TradingToken>) => Observable<T>,
): Observable<T> =>
  defer(() =>
    getTradeDependencyInstance().getTradingToken({ market, apiKey: key, cloudKeyId }),
  ).pipe(take(1), defaultIfEmpty({}), concatMap(send));
