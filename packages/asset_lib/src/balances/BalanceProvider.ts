import {
  type ApiKeyInfo,
  EXPIRED_TYPE,
  ExchangeID,
  expect,
  getDataWithCache,
  requestWithRetry,
} from '@kestrelvane/trade_lib';
import {
  catchError,
  filter,
  map,
  merge,
  mergeMap,
  NEVER,
  type Observable,
  of,
  Subject,
  tap,
} from 'rxjs';
import { AssetAPILib } from '../wallet/AssetAPILib';
import { BALANCE_TYPE_V2, type BalanceItem, type FullBalanceV2 } from '../wallet/BalanceItem';
import { type FutureTransferRequest, transferFuture } from '../wallet/futureTransfer';
import { AccountWebSocket } from './AccountWebSocket';
import {
  type AllBalanceSummary,
  type FlattenTradeBalance,
  groupBalances,
  rowsOfType,
  summarise,
} from './balanceViews';
import { keyIdOf } from './keys';
import { pollFetch } from './pollFetch';
import { getRetrieveApi, initLib, type RetrieveApi, untilUsable } from './retrieveApi';
import { SharedPoll } from './SharedPoll';

/** A balance stored by another version of the app may lack some of the accounts. */
const isReadable = ({ trade, debt, swap, cmSwap, arbitrageStrategy, deposit }: FullBalanceV2) =>
  [trade, debt, swap, cmSwap, arbitrageStrategy, deposit].every(Array.isArray);

/**
 * The balances of the user's exchange keys, which are polled every 5 seconds while there are
 * subscribers.
 */
export class BalanceProvider {
  static readonly instance = new BalanceProvider();
  /** The last balance of each key that was loaded since the start of the app, by cache key. */
  static readonly cachedBalanceMap = new Map<string, FullBalanceV2>();
  static readonly setRetrieveApiInterface = initLib;

  static get retrieveApi(): RetrieveApi | undefined {
    return getRetrieveApi();
  }

  readonly assetLib = new AssetAPILib();
  readonly refreshSubject = new Subject<'refresh'>();
  readonly balanceWebSocket = new AccountWebSocket({ exchange: ExchangeID.QUILMOV2 });
  /**
   * The poll for spot balances. It is separate from `poll`, since some exchanges have a separate
   * request for them.
   */
  private readonly tradePoll = new SharedPoll<FullBalanceV2>();
  private readonly poll = new SharedPoll<FullBalanceV2>();

  getCacheKey(key: ApiKeyInfo, type?: BALANCE_TYPE_V2): string {
    return `${keyIdOf(key)}_balance${type ? `_${type}` : ''}`;
  }

  /** Loads the balance from the network, without the cache. */
  getBalanceAcquireObservableV2$(
    key: ApiKeyInfo,
    poll = true,
    type?: BALANCE_TYPE_V2,
  ): Observable<FullBalanceV2> {
    const fetch = () => this.assetLib.fetchFullBalanceForTradeV2$(key, type);
    return untilUsable(key).pipe(
      mergeMap(() =>
        poll
          ? pollFetch(fetch, 'fetch_full_balance')
          : requestWithRetry(fetch, { name: 'acquire_full_balance' }),
      ),
      tap((balance) => {
        if (!type) BalanceProvider.cachedBalanceMap.set(this.getCacheKey(key), balance);
      }),
    );
  }

  /** `stop()` does nothing: polling ends by itself when the last subscriber leaves. */
  stop(): void {}

  notifyRefreshBalance(): void {
    this.refreshSubject.next('refresh');
  }

  wrapAcquireBalance(
    key: ApiKeyInfo,
    poll = true,
    type?: BALANCE_TYPE_V2,
  ): Observable<FullBalanceV2> {
    return this.getBalanceAcquireObservableV2$(key, poll, type);
  }

  /** Emits the balance of an exchange key. All subscribers share one poll. */
  startIfNeed(key: ApiKeyInfo, type?: BALANCE_TYPE_V2): Observable<FullBalanceV2> {
    const shared = type === BALANCE_TYPE_V2.TRADE ? this.tradePoll : this.poll;
    return shared.listen(key, () => this.getBalanceWithApiKey(key, true, type));
  }

  getBalanceObservable(key: ApiKeyInfo, type?: BALANCE_TYPE_V2): Observable<BalanceItem[]> {
    return this.listen(key, type).pipe(map((balance) => rowsOfType(balance, type)));
  }

  getBalanceObservableWithType(key: ApiKeyInfo, type?: BALANCE_TYPE_V2): Observable<BalanceItem[]> {
    return this.getBalanceObservable(key, type);
  }

  getTradeBalanceObservable(key: ApiKeyInfo): Observable<BalanceItem[]> {
    return this.getBalanceObservable(key, BALANCE_TYPE_V2.TRADE);
  }

  /**
   * Loads the spot balance once, for decisions that must not rely on the cache. Fails when the
   * service doesn't answer.
   */
  queryTradeBalance(key: ApiKeyInfo): Observable<BalanceItem[]> {
    const type = BALANCE_TYPE_V2.TRADE;
    return this.assetLib
      .fetchFullBalanceForTradeV2$(key, type)
      .pipe(map((balance) => rowsOfType(balance, type)));
  }

  getDebtBalanceObservable(key: ApiKeyInfo): Observable<BalanceItem[]> {
    return this.getBalanceObservable(key, BALANCE_TYPE_V2.DEBT);
  }

  getAllBalanceObservable(key: ApiKeyInfo): Observable<AllBalanceSummary> {
    return this.listen(key).pipe(map(summarise));
  }

  getTotalBalanceOverview(key: ApiKeyInfo): Observable<FullBalanceV2['total']> {
    return this.listen(key).pipe(map(({ total }) => total));
  }

  getTotalAssetExcludeBot(key: ApiKeyInfo): Observable<BalanceItem[]> {
    return this.listen(key).pipe(map(({ assetExcludeBot = [] }) => assetExcludeBot));
  }

  getBalanceWithApiUseRestApi(key: ApiKeyInfo, poll = true): Observable<FullBalanceV2> {
    return this.getBalanceAcquireObservableV2$(key, poll);
  }

  /**
   * Emits the balance of an exchange key: first the cached one, then those that are loaded. Each
   * subscription sends its own requests.
   */
  getBalanceWithApiKey(
    key: ApiKeyInfo,
    poll = true,
    type?: BALANCE_TYPE_V2,
  ): Observable<FullBalanceV2> {
    const cacheKey = this.getCacheKey(key, type);
    return getDataWithCache({
      keyId: cacheKey,
      dataKey: `key_balance_original_cache_${cacheKey}_V2`,
      expireTime: EXPIRED_TYPE.NEVER,
      memoryCache: () => BalanceProvider.cachedBalanceMap.get(cacheKey) ?? NEVER,
      refresh: () => this.wrapAcquireBalance(key, poll, type),
    }).pipe(filter(isReadable));
  }

  retrieveFlattenTradeBalance(key: ApiKeyInfo): Observable<FlattenTradeBalance> {
    return this.getBalanceWithApiKey(key, false).pipe(
      map((balance) => groupBalances(key, balance)),
      catchError(() => of({ apiKey: key })),
    );
  }

  getAllKeyBalanceStream(keys: readonly ApiKeyInfo[]): Observable<FlattenTradeBalance> {
    return merge(...keys.map((key) => this.retrieveFlattenTradeBalance(key)));
  }

  futureTransferObservable(
    key: ApiKeyInfo,
    request: FutureTransferRequest,
  ): Observable<number | undefined> {
    return transferFuture(key, request);
  }

  private listen(key: ApiKeyInfo, type?: BALANCE_TYPE_V2): Observable<FullBalanceV2> {
    return this.startIfNeed(expect(key).to.not.be.empty(), type);
  }
}
