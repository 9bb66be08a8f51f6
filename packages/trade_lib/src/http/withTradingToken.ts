import { concatMap, defer, type Observable, of } from 'rxjs';
import type { TradingToken } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import { FixableErrorCode, fixAndRetry } from './fixAndRetry';

/**
 * Sends a request with the tokens of a key. Retries once when a service no longer accepts them:
 * `getToken` then gets the rejected trading token, in order to replace it.
 */
export function withTradingToken<Token extends Partial<TradingToken> | undefined, T>(
  getToken: (rejectedToken?: string) => Observable<Token>,
  send: (token: Token) => Observable<T>,
  otherFixes: Parameters<typeof fixAndRetry>[0] = {},
): Observable<T> {
  return defer(() => {
    let sentToken: Token | undefined;
    let rejectedToken: string | undefined;
    const renew = () => {
      rejectedToken = sentToken?.tradingToken;
      return of(true);
    };
    return defer(() => getToken(rejectedToken)).pipe(
      concatMap((token) => {
        sentToken = token;
        return send(token);
      }),
      fixAndRetry(
        {
          ...otherFixes,
          [FixableErrorCode.accountToken]: () =>
            firstText(getTradeDependencyInstance().requireAccessToken(sentToken?.awsToken)),
          [FixableErrorCode.tradingToken]: renew,
          [FixableErrorCode.tradingTokenExpired]: renew,
        },
        () => `${sentToken?.awsToken} ${sentToken?.tradingToken}`,
      ),
    );
  });
}
