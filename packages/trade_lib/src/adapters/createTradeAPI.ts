import { catchError, map, type Observable, of } from 'rxjs';
import { type ApiKeyInfo, emptyKey, type KeyInfo } from '../keys/ApiKeyInfo';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import type { BaseTradingApi } from './BaseTradingApi';
import { getFakeAdapter } from './fakeAdapter';
import { instanceApiAdapterWithKey } from './instanceApiAdapterWithKey';
import { TradeAPIImpl } from './TradeAPIImpl';

/** `forceLocal` asks for the adapter that trades straight with the exchange. */
export function createExchangeApiAdapterWithKey(
  apiKey: ApiKeyInfo,
  forceLocal = false,
): BaseTradingApi {
  return instanceApiAdapterWithKey(apiKey, forceLocal);
}

const tradeAPIOf = (apiKey: ApiKeyInfo) =>
  new TradeAPIImpl(createExchangeApiAdapterWithKey(apiKey), apiKey.market);

/** Completes what the caller knows of a key with its id in the vault. */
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

/** Without a key of its own it takes the stored one of that exchange. */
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

/** One text stands for the key and for its id in the vault. */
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

/** For a key that only the vault holds. Waits for the sign-in, but does without one too. */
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

/** Shows what an exchange shows to everybody, for users without a key. */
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
