import { defaultIfEmpty, defer, type Observable, take } from 'rxjs';
import { hosts } from '../http/serviceCalls';
import { getWithTradeAuthV3 } from '../http/tradingTokenRequests';
import { withTradingToken } from '../http/withTradingToken';
import type { KeyHolder } from '../keys/ApiKeyInfo';
import type { TradingToken } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { tokenRequestOf } from '../signing/signedCalls';

/** Sends a GET request with the trading token to the wallet service, and returns its `data`. */
export const readWallet = <T>(owner: KeyHolder, path: string, query: object): Observable<T> =>
  defer(() => getWithTradeAuthV3<T>(hosts().walletApiHost + path, tokenRequestOf(owner), query));

/** Calls `send` with the key's tokens. Without tokens, the service rejects the request. */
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

/**
 * Creates the header for the wallet service. Its tokens identify the user, the key and, for
 * requests that need it, the futures account.
 */
export const walletHeaders = (
  { awsToken = '', tradingToken = '' }: Partial<TradingToken>,
  swapToken = '',
) => ({ Authorization: `Bearer ${awsToken}|${tradingToken}|${swapToken}` });
