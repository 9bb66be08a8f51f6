import { requestWithRetry } from '@kestrelvane/trade_lib';
import { map, type Observable, Subject, type Subscription, share } from 'rxjs';
import { queryPricesAt } from '../markets/pricesAt';
import { startOfToday } from '../widgets/times';

/** Prices in US dollars, by coin. */
type PriceMap = ReadonlyMap<string, number>;

/** Fetches and caches the midnight prices of the coins that the user holds on one exchange. */
export class TodayInitPriceProvider {
  static readonly providerCacheMap = new Map<string, TodayInitPriceProvider>();

  /** The coins whose prices are fetched. Coins are only added, never removed. */
  readonly currencySet = new Set<string>();
  /** The midnight of the cached prices; 0 before the first ones. */
  priceCacheTimestamp = 0;
  priceCacheMap: PriceMap = new Map();
  /** Whether the last request has fetched the prices of all coins. */
  isComplete = false;
  readonly priceSubject = new Subject<PriceMap>();
  priceObservable?: Observable<PriceMap>;
  requestPriceSubscription?: Subscription;

  constructor(readonly exchange: string) {}

  addCurrencies(currencies: Iterable<string>): void {
    const { size } = this.currencySet;
    for (const currency of currencies) this.currencySet.add(currency);
    if (this.currencySet.size > size) this.updatePrice();
  }

  updatePrice(): void {
    if (this.currencySet.size === 0) return;
    this.isComplete = false;
    // Deletes the prices of another day at once: they must not count as today's while those are
    // being fetched.
    if (this.priceCacheTimestamp !== startOfToday()) this.setPriceMap(new Map());
    let dayStart = 0;
    this.requestPriceSubscription?.unsubscribe();
    this.requestPriceSubscription = requestWithRetry(
      () => {
        dayStart = startOfToday();
        return queryPricesAt(this.exchange, this.currencySet, dayStart);
      },
      { name: 'TodayInitPriceProvider' },
    ).subscribe({
      next: (prices) => {
        this.priceCacheTimestamp = dayStart;
        this.setPriceMap(prices);
      },
      complete: () => {
        this.isComplete = true;
      },
    });
  }

  private setPriceMap(prices: PriceMap): void {
    this.priceCacheMap = prices;
    this.priceSubject.next(prices);
  }

  updatePriceIfNeed(): void {
    const isFromToday = this.priceCacheTimestamp === startOfToday();
    if (!this.isComplete || !isFromToday) this.updatePrice();
  }

  getPriceMap(): PriceMap {
    return this.priceCacheMap;
  }

  /**
   * Returns an observable that emits each new map of prices, but not the current one, which
   * `getPriceMap` returns.
   */
  getPriceMapObservable(): Observable<PriceMap> {
    this.priceObservable ??= this.priceSubject.pipe(share());
    return this.priceObservable;
  }

  getPriceObservable(currency: string): Observable<number | undefined> {
    return this.getPriceMapObservable().pipe(map((prices) => prices.get(currency)));
  }

  static getProvider(exchange: string): TodayInitPriceProvider {
    const { providerCacheMap } = TodayInitPriceProvider;
    const existing = providerCacheMap.get(exchange);
    if (existing) return existing;
    const created = new TodayInitPriceProvider(exchange);
    providerCacheMap.set(exchange, created);
    return created;
  }

  /** Fetches the prices of all exchanges that lack some of today's. */
  static refreshDataIfNeed(): void {
    for (const provider of TodayInitPriceProvider.providerCacheMap.values()) {
      provider.updatePriceIfNeed();
    }
  }

  /** Cancels all requests. `refreshDataIfNeed` sends them again. */
  static cancelRequests(): void {
    for (const provider of TodayInitPriceProvider.providerCacheMap.values()) {
      provider.requestPriceSubscription?.unsubscribe();
    }
  }
}
