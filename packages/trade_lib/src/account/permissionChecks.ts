import { catchError, concatMap, map, type Observable, of } from 'rxjs';
import type { BotAdapterContext } from '../context/BotAdapterContext';
import { ExchangeID } from '../exchanges/ExchangeID';
import { whenSignedIn } from '../http/accountToken';
import { requestKeyList } from '../signing/vaultRequests';
import { fetchBalances } from './balances';
import { resolvePermissionResult } from './permissionProbe';

/**
 * The ids of the user's API keys that the operator's vault holds; undefined when they can't be
 * loaded.
 */
const fetchVaultKeyIds = (): Observable<readonly string[] | undefined> =>
  whenSignedIn(
    (token) =>
      requestKeyList(token).pipe(
        map(({ code, data }) => (code === 0 ? data?.map(({ key_id }) => key_id) : undefined)),
      ),
    { otherwise: undefined },
  ).pipe(catchError(() => of(undefined)));

/** Fails unless the vault issues tokens for the key and the exchange accepts the key. */
function checkKeyWorks(api: BotAdapterContext, keyId: string): Observable<string> {
  const { market, key } = api.apiKey;
  return api.keyResolver.tradingTokenManager
    .requestSpotToken({ market, apiKey: key, cloudKeyId: keyId })
    .pipe(
      concatMap(() =>
        market.toLowerCase() === ExchangeID.BITGET ? of(undefined) : fetchBalances(api),
      ),
      map(() => keyId),
    );
}

/**
 * Stores a new key in the vault and emits its id. A key that doesn't work is removed again, but
 * only if it surely wasn't in the vault before: bots may be using it.
 */
export function checkPermissionFirst(api: BotAdapterContext): Observable<string> {
  const { apiKey, keyResolver } = api;
  return fetchVaultKeyIds().pipe(
    concatMap((idsBefore) =>
      keyResolver.uploadApiKeyInfo(apiKey).pipe(
        concatMap(({ result, keyId }) => {
          if (!result || !keyId) throw 'upload key failed';
          return checkKeyWorks(api, keyId).pipe(
            catchError((failure) => {
              if (idsBefore && !idsBefore.includes(keyId)) {
                keyResolver.deleteKeyFromCloud(keyId).subscribe();
              }
              throw failure;
            }),
          );
        }),
      ),
    ),
  );
}

/** Places an order that no exchange accepts. Its error shows whether the key may trade. */
function placeProbeOrder(api: BotAdapterContext, market: string): Observable<unknown> {
  return api.createOrder({
    filter: false,
    customParam: {
      base: market === ExchangeID.HADAX ? 'ae' : 'eth',
      quote: market === ExchangeID.BITFOREX ? 'usdt' : 'btc',
      side: 'buy',
      type: 'limit',
      price: 0,
      amount: 0,
    },
  });
}

/** Checks whether a key that is already in use can still read balances and trade. */
export function checkPermissionNotFirst(api: BotAdapterContext): Observable<undefined> {
  const market = api.apiKey.market.toLowerCase();
  return api.getBalancesOnce().pipe(
    concatMap(() =>
      api.tradeExchangeInfo.importCheckTradePermission === false
        ? of(undefined)
        : placeProbeOrder(api, market).pipe(
            catchError((failure) => resolvePermissionResult(market, failure)),
          ),
    ),
    map(() => undefined),
  );
}
