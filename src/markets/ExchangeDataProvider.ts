import {
  type ApiKeyInfo,
  checkMarketSupportSpotTrade,
  checkMarketSupportV2Api,
  createExchangeApiAdapterWithKey,
  createFakeAPI,
  createFakeFutureAPI,
  createFutureAPI,
  type ExchangeSymbol,
  expect,
  type FutureAPIImp,
  sortByBase,
  type Ticker,
  TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { SubscribePair } from '@kestrelvane/trade_processors';
import { AsyncSubject, concatMap, defer, map, type Observable, of, tap } from 'rxjs';
import { Constants } from '../device/Constants';
import type { KeyInfo } from '../store/AppStoreState';
import { bindProviders, getCachedProvider } from './cachedProviders';
import { getQuotationWebSocket } from './quotationSocket';
import {
  filterExchangeSymbols,
  readStoredSymbols,
  storeSymbols,
  symbolKeyOf,
} from './symbols/symbolStore';

/**
 * Describes an exchange key for the trade library. The key's secrets are in the operator's vault,
 * not in the app: the operator's server sends every request to the exchange.
 */
const webKeyOf = (market: string, cloudKeyId: string): ApiKeyInfo => ({
  key: '',
  secret: '',
  extra: '',
  market,
  cloudKeyId,
  swapCloudKeyId: '',
  isCN: Constants.isZhCN,
  source: 'web',
});

/**
 * Gives access to the trade library for an imported key, or for the public data of an exchange.
 * Each provider is created once and kept, with its pairs and tokens.
 */
export class ExchangeDataProvider {
  /** The providers of imported keys, by cloud key id. */
  static readonly cachedDataProvider = new Map<string, ExchangeDataProvider>();
  /** Providers for public data, by exchange id. */
  static readonly cachedFakeDataProvider = new Map<string, ExchangeDataProvider>();
  /** The pairs of each exchange, spot and futures, by the storage key of their list. */
  static readonly symbolCacheMap = new Map<string, ExchangeSymbol[]>();
  /** The running requests for pairs, by the storage key of their list. */
  private static readonly symbolRequests = new Map<string, Observable<ExchangeSymbol[]>>();

  static readonly getCachedProvider = getCachedProvider;
  static readonly getQuotationWebSocket = getQuotationWebSocket;

  /** The latest prices of many pairs, for lists of bots. */
  static getTickerObservableBatch(pairs: readonly SubscribePair[]): Observable<Ticker[]> {
    return getQuotationWebSocket().getTickerWebSocket().getTickerObservableBatch(pairs);
  }

  static getFakeProvider(market: string): ExchangeDataProvider {
    const { cachedFakeDataProvider } = ExchangeDataProvider;
    const cached = cachedFakeDataProvider.get(market);
    if (cached) return cached;
    const provider = new ExchangeDataProvider(createFakeAPI(market), createFakeFutureAPI(market));
    cachedFakeDataProvider.set(market, provider);
    return provider;
  }

  /**
   * The provider for an imported key. Throws for an exchange that the trade library doesn't
   * support.
   */
  static getExchangeDataProviderNew(market: string, cloudKeyId: string): ExchangeDataProvider {
    const { cachedDataProvider } = ExchangeDataProvider;
    const cached = cachedDataProvider.get(cloudKeyId);
    if (cached) return cached;
    const adapter = createExchangeApiAdapterWithKey(webKeyOf(market, cloudKeyId));
    const provider = new ExchangeDataProvider(
      new TradeAPIImpl(adapter, market),
      createFutureAPI({ exchange: market, key_id: cloudKeyId, swap_key_id: '' }),
    );
    cachedDataProvider.set(cloudKeyId, provider);
    return provider;
  }

  static getExchangeDataProvider(key: {
    market: string;
    cloudKeyId: string;
  }): Observable<ExchangeDataProvider> {
    return of(ExchangeDataProvider.getExchangeDataProviderNew(key.market, key.cloudKeyId));
  }

  static getExchangeDataProviderByKeyInfo(
    keyInfo: Pick<KeyInfo, 'exchange' | 'key_id'>,
  ): ExchangeDataProvider {
    return ExchangeDataProvider.getExchangeDataProviderNew(keyInfo.exchange, keyInfo.key_id);
  }

  static getExchangeSymbol<Symbol>(symbol: Symbol): Symbol {
    return symbol;
  }

  constructor(
    readonly api: TradeAPIImpl,
    readonly futureApi: FutureAPIImp,
  ) {
    // Connects to the quotation service early, because trading screens need prices soon.
    getQuotationWebSocket();
  }

  get apiKeyInfo(): ApiKeyInfo {
    return expect(this.api).to.not.be.empty().getInnerApiKeyInfo();
  }

  /** The pairs stored on the device, whatever their age; undefined when none are stored. */
  getExchangeSymbolsFromLocal(
    isFuture = false,
    all = false,
  ): Observable<ExchangeSymbol[] | undefined> {
    const { symbolCacheMap } = ExchangeDataProvider;
    const key = symbolKeyOf(this.api.market);
    return defer(() => {
      const cached = symbolCacheMap.get(key);
      if (cached?.length) return of(cached);
      return readStoredSymbols(key).pipe(
        map((stored) => {
          if (stored) symbolCacheMap.set(key, stored.data);
          return stored?.data;
        }),
      );
    }).pipe(map((symbols) => symbols && filterExchangeSymbols(symbols, isFuture, all)));
  }

  /**
   * The exchange's pairs: those stored on the device if they are less than five minutes old,
   * otherwise the server's.
   */
  getExchangeSymbols(isFuture = false, all = false): Observable<ExchangeSymbol[]> {
    const key = symbolKeyOf(this.api.market);
    return readStoredSymbols(key).pipe(
      concatMap((stored) => {
        if (!stored?.isFresh) return this.fetchExchangeSymbols(key);
        if (this.api.getDefaultSymbols().length === 0) this.api.setExchangeSymbols(stored.data);
        return of(stored.data);
      }),
      map((symbols) => filterExchangeSymbols(symbols, isFuture, all)),
    );
  }

  /**
   * Fetches the pairs, or waits for a running request of another provider: on a slow line, two
   * requests for the same list would delay each other until both time out.
   */
  private fetchExchangeSymbols(key: string): Observable<ExchangeSymbol[]> {
    const request = ExchangeDataProvider.symbolRequests.get(key) ?? this.requestSymbols(key);
    return request.pipe(
      tap((symbols) => {
        // The API that has sent the request knows its pairs already.
        if (this.api.getDefaultSymbols() !== symbols) this.api.setExchangeSymbols(symbols);
      }),
    );
  }

  /** Sends a request that stores its list even if all subscribers have given up waiting. */
  private requestSymbols(key: string): Observable<ExchangeSymbol[]> {
    const { symbolRequests, symbolCacheMap } = ExchangeDataProvider;
    const { market } = this.api;
    const hasSpotList = checkMarketSupportSpotTrade(market) || !checkMarketSupportV2Api(market);
    const fetched = hasSpotList ? this.api.getRawSymbols() : this.futureApi.getExchangeSymbols();
    const request = new AsyncSubject<ExchangeSymbol[]>();
    const endRequest = () => symbolRequests.delete(key);
    symbolRequests.set(key, request);
    fetched
      .pipe(
        tap({
          next: (symbols) => {
            if (symbols.length === 0) return;
            // Sorts before storing, so that no page has to sort the pairs again.
            sortByBase(symbols);
            symbolCacheMap.set(key, symbols);
            storeSymbols(key, symbols);
          },
          error: endRequest,
          complete: endRequest,
        }),
      )
      .subscribe(request);
    return request;
  }
}

bindProviders(ExchangeDataProvider.cachedDataProvider);
