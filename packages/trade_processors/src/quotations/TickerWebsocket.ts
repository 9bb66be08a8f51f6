import {
  ExchangeID,
  getTradeDependencyInstance,
  type Ticker,
  tickerAge,
} from '@kestrelvane/trade_lib';
import { EMPTY, map, merge, mergeMap, type Observable, of, tap } from 'rxjs';
import { BaseWebSocket } from './BaseWebSocket';
import { logFirstValue, logQuotation } from './quotationLog';
import { SubscribeEventType } from './SubscribeEventType';
import { SubsPairMgr } from './SubsPairMgr';
import { readStoredTickers, storeTickers } from './storedTickers';
import type { SubscribePair } from './subscriptions';
import { type QuotationTickers, TickerCacheData } from './TickerCacheData';
import { parsePushData, setTickerPriceUp, type TickerPush } from './tickerPushes';

const SPOT_KEY = 'quilmo_cached_ticker_key';
const SWAP_KEY = 'quilmo_swap_cached_ticker_key';

const MAX_REFRESHED_AGE_MS = 60_000;

export class TickerWebsocket extends BaseWebSocket {
  static readonly parsePushData = parsePushData;
  static readonly setTickerPriceUp = setTickerPriceUp;

  /** Whether the tickers have already been stored on the device since the app was started. */
  haveRecordSpotCache = false;
  haveRecordSwapCache = false;
  readonly productType = getTradeDependencyInstance().getProductType();
  /** The tickers of the operator's spot exchange, and those of all others. */
  readonly quilmoV2SpotDataCache = new TickerCacheData();
  readonly OtherDataCache = new TickerCacheData();
  readonly tickerPairPoolMgr = new SubsPairMgr(SubscribeEventType.ticker, this.send);

  reconnectWhenWsOpen(): boolean {
    const hasSubscriptions = this.resendSubscriptions(this.tickerPairPoolMgr);
    if (hasSubscriptions) logQuotation('reconnect ticker when ws reconnect');
    return hasSubscriptions;
  }

  /** The last ticker of a pair; undefined until the service has sent one. */
  getTicker(market: string, base: string, quote: string): Ticker | undefined {
    return this.cacheOf(market).getTicker(market, `${base}/${quote}`);
  }

  /** The last tickers of a subscription: that of a pair, or those of a whole market. */
  private tickersOf({ market, base, quote }: SubscribePair): (Ticker | undefined)[] {
    if (base) return [this.getTicker(market, base, quote)];
    const tickers = this.cacheOf(market).getCacheData().values();
    return [...tickers].filter(({ exchange }) => exchange === market);
  }

  /**
   * Subscribes again if a pair has had no ticker for `maxQuietMs`. Gives a pair up that stays quiet
   * nevertheless: the service has stopped sending it.
   */
  refreshQuietPairs(maxQuietMs: number): void {
    const isQuiet = (ticker: Ticker | undefined) => {
      const age = tickerAge(ticker);
      return age > maxQuietMs && age < MAX_REFRESHED_AGE_MS;
    };
    const entries = [...this.tickerPairPoolMgr.subscribeTickerPair.values()];
    const hasQuietPair = entries.some(({ value }) => this.tickersOf(value).some(isQuiet));
    if (hasQuietPair) this.reconnectWhenWsOpen();
  }

  handleTickerData(items: readonly TickerPush[] | null | undefined): void {
    if (!items?.length) return;
    const changed = new Set<TickerCacheData>();
    for (const item of items) {
      const ticker = parsePushData(item);
      // A push without a price must not replace the last price.
      const hasPrice = ticker.latest > 0;
      if (!hasPrice) continue;
      const cache = this.cacheOf(item.e);
      cache.changeLocalCacheFlag(false);
      setTickerPriceUp(ticker, cache.putTicker(ticker));
      changed.add(cache);
    }
    for (const cache of [this.quilmoV2SpotDataCache, this.OtherDataCache]) {
      if (changed.has(cache)) cache.emit();
    }
  }

  /**
   * The tickers of a market, emitted whenever one changes. The map may also contain tickers of
   * other markets.
   */
  getTickerObservable(market: string): Observable<QuotationTickers> {
    const cache = this.cacheOf(market);
    const tickers = cache.getDataSubject().pipe(
      tap(() => this.recordOnce(cache)),
      tap(logFirstValue(`getTickerObservable ${market}`)),
    );
    return this.withSubscription(
      this.tickerPairPoolMgr,
      [{ market, base: '', quote: '' }],
      tickers,
    );
  }

  getTickerObservableByPair(market: string, base: string, quote: string): Observable<Ticker> {
    const cache = this.cacheOf(market);
    const key = cache.keyOf(market, `${base}/${quote}`);
    const ticker = cache.getDataSubject().pipe(
      mergeMap((tickers) => {
        const found = tickers.get(key);
        return found ? of(found) : EMPTY;
      }),
    );
    return this.withSubscription(this.tickerPairPoolMgr, [{ market, base, quote }], ticker);
  }

  /**
   * The tickers of several pairs. Those of the operator's spot exchange and those of all other
   * exchanges are emitted in separate lists, which callers have to merge.
   */
  getTickerObservableBatch(pairs: readonly SubscribePair[]): Observable<Ticker[]> {
    const listOf = (cache: TickerCacheData) => {
      const keys = pairs.map(({ market, base, quote }) => cache.keyOf(market, `${base}/${quote}`));
      return cache.getDataSubject().pipe(
        map((tickers) => {
          const found: Ticker[] = [];
          for (const key of keys) {
            const ticker = tickers.get(key);
            if (ticker) found.push(ticker);
          }
          return found;
        }),
      );
    };
    const lists = merge(listOf(this.quilmoV2SpotDataCache), listOf(this.OtherDataCache)).pipe(
      tap(logFirstValue('getTickerObservableBatch')),
    );
    return this.withSubscription(this.tickerPairPoolMgr, pairs, lists);
  }

  initTickerCachePrepare(disableCache = false): void {
    if (disableCache) return;
    for (const spot of [true, false]) this.initTickerCache(spot);
  }

  /** Restores the tickers of the last run, except where there is a live ticker already. */
  initTickerCache(spot: boolean): void {
    const { cache, key, exchange } = this.storeOf(spot);
    readStoredTickers(key, exchange).subscribe((stored) => {
      if (stored.length === 0) return;
      for (const ticker of stored) {
        if (!cache.getTicker(exchange, ticker.symbol)) cache.putTicker(ticker);
      }
      cache.emit();
      logQuotation(`init ${spot ? 'spot' : 'swap'} ticker cache ${Date.now()}`);
    });
  }

  onAppPause(): void {
    for (const spot of [true, false]) this.recordTickerMap(spot);
  }

  recordTickerMap(spot: boolean): void {
    if (this.websocketConfig.disableCache) return;
    const { cache, key } = this.storeOf(spot);
    storeTickers(key, cache.getCacheData());
  }

  /** Only tickers of `exchange` are restored, even if the cache stores those of others, too. */
  private storeOf(spot: boolean) {
    return spot
      ? { cache: this.quilmoV2SpotDataCache, key: SPOT_KEY, exchange: ExchangeID.QUILMOV2 }
      : { cache: this.OtherDataCache, key: SWAP_KEY, exchange: ExchangeID.QUILMO_SWAP };
  }

  private recordOnce(cache: TickerCacheData): void {
    const spot = cache === this.quilmoV2SpotDataCache;
    const isRecorded = spot ? this.haveRecordSpotCache : this.haveRecordSwapCache;
    if (isRecorded || cache.getLocalCacheFlag()) return;
    this.recordTickerMap(spot);
    if (spot) this.haveRecordSpotCache = true;
    else this.haveRecordSwapCache = true;
  }

  private cacheOf(market: string): TickerCacheData {
    return market === ExchangeID.QUILMOV2 ? this.quilmoV2SpotDataCache : this.OtherDataCache;
  }
}
