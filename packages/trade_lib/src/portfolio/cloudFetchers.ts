/*
 * Provides the trade API that the cloud fetchers read through, for keys held in the vault. Both
 * classes end in `createAdapter`, which waits for a trading token before it creates the API. They
 * differ in how they get the vault's id of the key: one looks it up or uploads the key, the other
 * is given it.
 */
import { concatMap, defaultIfEmpty, map, type Observable, of, take } from 'rxjs';
import type { BaseTradingApi } from '../adapters/BaseTradingApi';
import { createExchangeApiAdapterWithKey } from '../adapters/createTradeAPI';
import { type ApiKeyInfo, emptyKey } from '../keys/ApiKeyInfo';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { acquireKeyResolver, type KeyResolver } from '../signing/KeyResolver';
import { tokenRequestOf } from '../signing/signedCalls';
import type { FetchKeyInfo } from './Fetcher';
import { KVBaseCloudFetchAdapter } from './KVBaseCloudFetchAdapter';

/** Creates the trade API of a key as soon as the key has a trading token. */
const createAdapter = (key: ApiKeyInfo): Observable<BaseTradingApi> =>
  acquireKeyResolver()
    .tradingTokenManager.requestSpotToken(tokenRequestOf({ apiKey: key }))
    .pipe(map(() => createExchangeApiAdapterWithKey(key)));

/** Reads an account with a key that the user has entered. Uploads the key to the vault first. */
export class KVCloudFetcherAdapter extends KVBaseCloudFetchAdapter {
  readonly keyResolver: KeyResolver = acquireKeyResolver();

  constructor(
    readonly fetchKeyInfo: FetchKeyInfo,
    readonly market: string,
  ) {
    super();
  }

  /**
   * Translates the names of the portfolio's key fields into those of `ApiKeyInfo`. The spread of
   * `emptyKey` comes first, so that the values given here win.
   */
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
    // The first answer decides, even if the app's stream stays open. A stream that ends without a
    // value counts as "no id", which leads to the upload.
    return host.getApiKeyCloudId(apiKey).pipe(
      take(1),
      defaultIfEmpty(''),
      concatMap((cloudKeyId) => {
        if (cloudKeyId) return of({ ...this.inputKey, cloudKeyId });
        return this.ensureUploadKeyObservable().pipe(
          concatMap(({ result, keyId }) => {
            // Thrown inside `concatMap`, so the subscriber gets it as a stream error.
            if (!result) throw 'key_upload_err';
            // The app is told the new id before the key is passed on, so a later lookup by
            // `apiKey` can find it and skip the upload.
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
    return this.keyInVault().pipe(concatMap(createAdapter));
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
    // Key and secret stay as in `emptyKey`; the vault's id identifies the key.
    return createAdapter({
      ...emptyKey,
      market: this.market,
      cloudKeyId: this.keyId,
      isCN: getTradeDependencyInstance().getIsChina(),
      source: 'web',
    });
  }
}
