import { requestWithRetry } from '@kestrelvane/trade_lib';
import { map, type Observable, Subject, type Subscription, share } from 'rxjs';
import { startOfToday } from '../widgets/startOfToday';
import { queryPricesAt } from './pricesAt';

/** Dollar prices by coin. */
type PriceMap = ReadonlyMap<string, number>;

/** What the coins held on one exchange were worth when today began. */
export class TodayInitPriceProvider {
  static readonly providerCacheMap = new Map<string, TodayInitPriceProvider>();

  /** In the order in which they were added; none ever leaves. */
  readonly currencySet = new Set<string>();
  /** The midnight that the prices belong to; 0 before the first answer. */
  priceCacheTimestamp = 0;
  priceCacheMap: PriceMap = new Map();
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
    const dayStart = startOfToday();
    this.requestPriceSubscription?.unsubscribe();
    this.requestPriceSubscription = requestWithRetry(
      () => queryPricesAt(this.exchange, this.currencySet, dayStart),
      { name: 'TodayInitPriceProvider', maxRetryCount: 2 },
    ).subscribe({
      next: (prices) => {
        this.priceCacheTimestamp = dayStart;
        this.priceCacheMap = prices;
        this.priceSubject.next(this.priceCacheMap);
      },
      // The prices of before stay; the next coin or day asks again.
      error: () => {},
    });
  }

  updatePriceIfNeed(): void {
    const { priceCacheTimestamp } = this;
    if (priceCacheTimestamp !== 0 && priceCacheTimestamp !== startOfToday()) this.updatePrice();
  }

  getPriceMap(): PriceMap {
    return this.priceCacheMap;
  }

  /** Every new map; the present one is in `getPriceMap`. */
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

  /** After midnight all prices are those of yesterday. */
  static refreshDataIfNeed(): void {
    for (const provider of TodayInitPriceProvider.providerCacheMap.values()) {
      provider.updatePriceIfNeed();
    }
  }
}
