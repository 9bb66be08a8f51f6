import { catchError, map, type Observable, of } from 'rxjs';
import { type ApiKeyInfo, emptyKey, type KeyInfo } from '../keys/ApiKeyInfo';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import type { BaseTradingApi } from './BaseTradingApi';
import { getFakeAdapter } from './fakeAdapter';
import { instanceApiAdapterWithKey } from './instanceApiAdapterWithKey';
import { TradeAPIImpl } from './TradeAPIImpl';

/**
 * Creates the adapter of a key. `forceLocal` selects the adapter that trades directly with the
 * exchange.
 */
export function createExchangeApiAdapterWithKey(
  apiKey: ApiKeyInfo,
  forceLocal = false,
): BaseTradingApi {
  return instanceApiAdapterWithKey(apiKey, forceLocal);
}

const tradeAPIOf = (apiKey: ApiKeyInfo) =>
  new TradeAPIImpl(createExchangeApiAdapterWithKey(apiKey), apiKey.market);

/**
 * Adds its vault id to a key that the caller knows. Without a key, returns the one that the app has
 * stored for the exchange.
 */
function _getExchangeApiKeyInfoWithMarket(partialKey: ApiKeyInfo): Observable<ApiKeyInfo> {
  const host = getTradeDependencyInstance();
  if (partialKey.key) {
    return host
      .getApiKeyCloudId(partialKey.key)
      .pipe(map((cloudKeyId) => ({ ...partialKey, cloudKeyId })));
  }
  if (!partialKey.market) return of(partialKey);
  return host.getApiKeyInfoWithMarket(partialKey.market).pipe(
    map((stored) => {
      if (!stored) return partialKey;
      const { key, secret, extra, market, cloudKeyId } = stored;
      return { ...partialKey, key, secret, extra, market, cloudKeyId };
    }),
  );
}

/** Creates the trade API of a key, or of the exchange's stored key when `key` is empty. */
export function createTradeAPI(
  market: string,
  key: string,
  secret: string,
  extra: string,
): Observable<TradeAPIImpl> {
  const isCN = getTradeDependencyInstance().getIsChina();
  return _getExchangeApiKeyInfoWithMarket({ ...emptyKey, key, secret, extra, market, isCN }).pipe(
    map((apiKey) => new TradeAPIImpl(createExchangeApiAdapterWithKey(apiKey), market)),
  );
}

/**
 * Creates a trade API without loading anything: `key` serves as the key and as its id in the vault.
 */
export function createTradeAPIWithKeyId(market: string, key: string): TradeAPIImpl {
  return tradeAPIOf({ ...emptyKey, key, market, cloudKeyId: key });
}

export function createWebTradeAPI(market: string, cloudKeyId: string): Observable<TradeAPIImpl> {
  return createWebTradeAPIWithApiKeyInfo({
    exchange: market,
    key_id: cloudKeyId,
    swap_key_id: '',
  });
}

/**
 * Creates the trade API of a key that only the vault holds. Waits for the access token, but
 * continues if there is none.
 */
export function createWebTradeAPIWithApiKeyInfo(keyInfo: KeyInfo): Observable<TradeAPIImpl> {
  const host = getTradeDependencyInstance();
  return firstText(host.getAccessToken()).pipe(
    catchError(() => of('')),
    map(() =>
      tradeAPIOf({
        ...emptyKey,
        market: keyInfo.exchange,
        cloudKeyId: keyInfo.key_id,
        swapCloudKeyId: keyInfo.swap_key_id,
        isCN: host.getIsChina(),
        source: 'web',
      }),
    ),
  );
}

/** Creates a trade API for users without a key. It gives the public data of an exchange. */
export function createFakeAPI(market: string): TradeAPIImpl {
  const apiKey = { ...emptyKey, key: 'fake', secret: 'fake', market };
  return new TradeAPIImpl(getFakeAdapter(apiKey), market);
}

export function createWebFakeAPI(
  market: string,
  key: string,
  secret: string,
  extra: string,
): TradeAPIImpl {
  const apiKey: ApiKeyInfo = { ...emptyKey, key, secret, extra, market, source: 'web' };
  return new TradeAPIImpl(getFakeAdapter(apiKey), market);
}
