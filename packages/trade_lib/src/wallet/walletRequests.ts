import { defaultIfEmpty, defer, type Observable, take } from 'rxjs';
import { hosts } from '../http/serviceCalls';
import { getWithTradeAuthV3 } from '../http/tradingTokenRequests';
import { withTradingToken } from '../http/withTradingToken';
import type { KeyHolder } from '../keys/ApiKeyInfo';
import type { TradingToken } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { tokenRequestOf } from '../signing/signedCalls';

/** Reads from the wallet service with the right to trade; gives the answer's data. */
export const readWallet = <T>(owner: KeyHolder, path: string, query: object): Observable<T> =>
  defer(() => getWithTradeAuthV3<T>(hosts().walletApiHost + path, tokenRequestOf(owner), query));

/** Hands over the key's tokens, or nothing where there are none: the service then refuses. */
export const withWalletTokens = <T>(
  owner: KeyHolder,
  send: (tokens: Partial<TradingToken>) => Observable<T>,
): Observable<T> =>
  withTradingToken<Partial<TradingToken>, T>(
    (rejectedToken) =>
      getTradeDependencyInstance()
        .getTradingToken(tokenRequestOf(owner), rejectedToken)
        .pipe(take(1), defaultIfEmpty({})),
    send,
  );

/** The wallet service knows the user, the key and, where it matters, the futures account. */
export const walletHeaders = (
  { awsToken = '', tradingToken = '' }: Partial<TradingToken>,
  swapToken = '',
) => ({ Authorization: `Bearer ${awsToken}|${tradingToken}|${swapToken}` });
