import {
  type ApiKeyInfo,
  ErrorGenerate,
  EXPIRED_TYPE,
  type FutureAPIImp,
  type FuturePosition,
  getDataWithCache,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import { defer, filter, map, mergeMap, NEVER, type Observable, tap } from 'rxjs';
import { keyIdOf } from '../balances/keys';
import { pollFetch } from '../balances/pollFetch';
import { SharedPoll } from '../balances/SharedPoll';

type RetrieveFutureApi = (key: ApiKeyInfo) => Observable<Pick<FutureAPIImp, 'getFuturePositions'>>;

/**
 * The open futures positions of the user's exchange keys, polled every 5 seconds while there are
 * subscribers.
 */
export class PositionProvider {
  static readonly instance = new PositionProvider();
  /** The last positions of each key that were loaded since the start of the app, by cache key. */
  static readonly cachedPositionMap = new Map<string, FuturePosition[]>();
  static retrieveApi?: RetrieveFutureApi;

  static setRetrieveApiInterface(retrieveApi: RetrieveFutureApi): void {
    PositionProvider.retrieveApi = retrieveApi;
  }

  private readonly poll = new SharedPoll<FuturePosition[]>([]);

  getCacheKey(key: ApiKeyInfo): string {
    return `${keyIdOf(key)}_position`;
  }

  getPositionObservable(
    key: ApiKeyInfo,
    base?: string,
    quote?: string,
  ): Observable<FuturePosition[]> {
    const positions = this.positionIfNeed(key);
    if (!base || !quote) return positions;
    return positions.pipe(
      map((rows) => rows.filter(({ symbol }) => symbol === `${base}/${quote}`)),
    );
  }

  /** Loads the positions from the network, without the cache. */
  getPositionAcquireObservable(key: ApiKeyInfo, poll = true): Observable<FuturePosition[]> {
    return defer(() => {
      const { retrieveApi } = PositionProvider;
      if (!retrieveApi) throw ErrorGenerate.generateError(-1, 'no way to the key is installed');
      return retrieveApi(key);
    }).pipe(
      mergeMap((api) => {
        const fetch = () => api.getFuturePositions();
        return poll
          ? pollFetch(fetch, 'getFuturePositions_repeat')
          : requestWithRetry(fetch, { name: 'getFuturePositions' });
      }),
      tap((rows) => PositionProvider.cachedPositionMap.set(this.getCacheKey(key), rows)),
    );
  }

  /**
   * Emits the positions of an exchange key: first the cached ones, then those that are loaded. Each
   * subscription sends its own requests.
   */
  getPositionWithApiKey(key: ApiKeyInfo, poll = true): Observable<FuturePosition[]> {
    const cacheKey = this.getCacheKey(key);
    return getDataWithCache({
      keyId: cacheKey,
      dataKey: `key_balance_original_cache_${cacheKey}`,
      expireTime: EXPIRED_TYPE.NEVER,
      memoryCache: () => PositionProvider.cachedPositionMap.get(cacheKey) ?? NEVER,
      refresh: () => this.getPositionAcquireObservable(key, poll),
      // Skips damaged positions, which may have been stored on the device.
    }).pipe(filter(Array.isArray));
  }

  /** Emits the positions of an exchange key. All subscribers share one poll. */
  positionIfNeed(key: ApiKeyInfo): Observable<FuturePosition[]> {
    return this.poll.listen(key, () => this.getPositionWithApiKey(key));
  }
}
