import { concatMap, defer, type Observable, of } from 'rxjs';
import type { TradingToken } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import { CurableRefusal, cureRefusals } from './cureRefusals';

/**
 * Hands over a key's tokens. A service can end them before their time: then the call goes out once
 * more with new ones. `take` is told which trading token is no longer any good.
 */
export function withTradingToken<Token extends Partial<TradingToken> | undefined, T>(
  take: (refused?: string) => Observable<Token>,
  send: (token: Token) => Observable<T>,
  otherRemedies: Parameters<typeof cureRefusals>[0] = {},
): Observable<T> {
  return defer(() => {
    let sent: Token | undefined;
    let refused: string | undefined;
    const renew = () => {
      refused = sent?.tradingToken;
      return of(true);
    };
    return defer(() => take(refused)).pipe(
      concatMap((token) => {
        sent = token;
        return send(token);
      }),
      cureRefusals({
        ...otherRemedies,
        [CurableRefusal.accountToken]: () =>
          firstText(getTradeDependencyInstance().requireAccessToken(sent?.awsToken)),
        [CurableRefusal.tradingToken]: renew,
        [CurableRefusal.tradingTokenExpired]: renew,
      }),
    );
  });
}
