import { concatMap, defaultIfEmpty, defer, forkJoin, map, type Observable, of, take } from 'rxjs';
import type { BaseTradingApi } from '../adapters/BaseTradingApi';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { type ApiKeyInfo, emptyKey } from '../keys/ApiKeyInfo';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { acquireKeyResolver, type KeyResolver } from '../signing/KeyResolver';
import type { FetchKeyInfo } from './Fetcher';
import { KVBaseCloudFetchAdapter } from './KVBaseCloudFetchAdapter';

/** Reads an account with a key that the user has entered. Uploads the key to the vault first. */
export class KVCloudFetcherAdapter extends KVBaseCloudFetchAdapter {
  readonly keyResolver: KeyResolver = acquireKeyResolver();

  constructor(
    readonly fetchKeyInfo: FetchKeyInfo,
    readonly market: string,
  ) {
    super();
  }

  private get inputKey(): ApiKeyInfo {
    const { apiKey: key, apiSecret: secret, phrase: extra = '' } = this.fetchKeyInfo;
    return { ...emptyKey, key, secret, extra, market: this.market };
  }

  ensureUploadKeyObservable() {
    return this.keyResolver.uploadApiKeyInfo(this.inputKey);
  }

  private keyInVault(): Observable<ApiKeyInfo> {
    const host = getTradeDependencyInstance();
    const { apiKey } = this.fetchKeyInfo;
    return host.getApiKeyCloudId(apiKey).pipe(
      take(1),
      defaultIfEmpty(''),
      concatMap((cloudKeyId) => {
        if (cloudKeyId) return of({ ...this.inputKey, cloudKeyId });
        return this.ensureUploadKeyObservable().pipe(
          concatMap(({ result, keyId }) => {
            if (!result) throw 'key_upload_err';
            return host.refreshApiCloudKeyId(keyId, apiKey).pipe(
              take(1),
              map(() => ({ ...this.inputKey, cloudKeyId: keyId })),
            );
          }),
        );
      }),
    );
  }

  override getExchangeAdapter(): Observable<BaseTradingApi> {
    return this.keyInVault().pipe(
      concatMap((key) =>
        this.keyResolver.tradingTokenManager
          .requestSpotToken({ market: this.market, apiKey: key.key, cloudKeyId: key.cloudKeyId })
          .pipe(map(() => createExchangeApiAdapterWithKey(key))),
      ),
    );
  }
}

/** Reads an account with a key that is in the vault already. */
export class KVCloudKeyIDFetcherAdapter extends KVBaseCloudFetchAdapter {
  constructor(
    readonly market: string,
    readonly keyId: string,
  ) {
    super();
  }

  override getExchangeAdapter(): Observable<BaseTradingApi> {
    const { market, keyId } = this;
    const { tradingTokenManager } = acquireKeyResolver();
    return forkJoin([
      defer(() =>
        of(
          createExchangeApiAdapterWithKey({
            ...emptyKey,
            market,
            cloudKeyId: keyId,
            isCN: getTradeDependencyInstance().getIsChina(),
            source: 'web',
          }),
        ),
      ),
      tradingTokenManager.requestSpotToken({ market, apiKey: '', cloudKeyId: keyId }),
    ]).pipe(map(([adapter]) => adapter));
  }
}
