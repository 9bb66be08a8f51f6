import { concatMap, defer, type Observable, of } from 'rxjs';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import { FixableErrorCode, fixAndRetry } from './fixAndRetry';

/**
 * Sends a request with the account token, which is empty while nobody is signed in. Retries once
 * with a new token when a service no longer accepts this one: `send` must not catch that error.
 * When the token of a signed-in user can't be loaded, sends nothing and fails with the reason.
 */
export function withAccountToken<T>(send: (token: string) => Observable<T>): Observable<T> {
  const host = getTradeDependencyInstance();
  return defer(() => {
    let sentToken = '';
    return defer(() => firstText(host.requireAccessToken())).pipe(
      concatMap((token) => {
        sentToken = token;
        return send(token);
      }),
      fixAndRetry(
        { [FixableErrorCode.accountToken]: () => firstText(host.requireAccessToken(sentToken)) },
        () => sentToken,
      ),
    );
  });
}

/**
 * Sends a request that needs a user. While nobody is signed in, sends nothing and emits
 * `otherwise`.
 */
export const whenSignedIn = <T, Otherwise>(
  send: (token: string) => Observable<T>,
  { otherwise }: { otherwise: Otherwise },
): Observable<T | Otherwise> =>
  withAccountToken<T | Otherwise>((token) => (token ? send(token) : of(otherwise)));
