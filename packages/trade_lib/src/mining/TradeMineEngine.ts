import {
  catchError,
  EMPTY,
  exhaustMap,
  forkJoin,
  map,
  type Observable,
  of,
  Subject,
  Subscription,
  timer,
} from 'rxjs';
import type {
  CurrencyBalance,
  LatestDepth,
  LatestTrade,
  TradeDataProvider,
  TradePair,
} from '../exchangeClients/older/TradeDataProvider';

/** What one key holds of the pair. */
export interface PairBalance {
  base: string;
  baseBalance: number;
  baseAvaliable: number;
  quote: string;
  quoteBalance: number;
  quoteAvaliable: number;
}

export interface MiningBalance {
  /** The keys belong to two accounts. */
  multiAccount: boolean;
  apiKey1Balance: PairBalance;
  apiKey2Balance?: PairBalance;
}

const DEPTH_INTERVAL_MS = 3000;
const TRADE_INTERVAL_MS = 2000;

/** Nothing while one side of the book is empty: half of the other's price is none. */
const midPrice = ({ askPrice, bidPrice }: LatestDepth): number | undefined =>
  askPrice > 0 && bidPrice > 0 ? (askPrice + bidPrice) / 2 : undefined;

/** Keeps the last value for reading, and tells of each new one. A late subscriber hears no old ones. */
class LatestValue<T> {
  private readonly updates = new Subject<T>();
  readonly stream = this.updates.asObservable();
  value?: T;

  set(value: T): void {
    this.value = value;
    this.updates.next(value);
  }
  clear(): void {
    delete this.value;
  }
}

/**
 * Watches a pair on one exchange, and what one or two keys hold of it. It only looks: it places no
 * orders.
 */
export class TradeMineEngine {
  private _dataProvider1?: TradeDataProvider | undefined;
  private _dataProvider2?: TradeDataProvider | undefined;
  private _tradPair?: TradePair | undefined;
  private _subscriptions = new Subscription();
  private readonly books = new LatestValue<LatestDepth>();
  private readonly trades = new LatestValue<LatestTrade>();
  private readonly balances = new LatestValue<MiningBalance>();
  multiAccount = false;

  constructor(
    /** Asks for prices while there is no key. */
    private readonly _publicDataProvider: TradeDataProvider,
    readonly currentMarket: string,
  ) {}

  get orderbook(): LatestDepth | undefined {
    return this.books.value;
  }
  get orderBookObservable(): Observable<LatestDepth> {
    return this.books.stream;
  }
  get latestTrade(): LatestTrade | undefined {
    return this.trades.value;
  }
  get latestTradeObservable(): Observable<LatestTrade> {
    return this.trades.stream;
  }
  get totalBalance(): MiningBalance | undefined {
    return this.balances.value;
  }
  get totalBalancesObservable(): Observable<MiningBalance> {
    return this.balances.stream;
  }

  setApiDataProvider(provider1?: TradeDataProvider, provider2?: TradeDataProvider): void {
    this._dataProvider1 = provider1;
    this._dataProvider2 = provider2;
    this.multiAccount = false;
    this.balances.clear();
    this.startRefreshData();
  }
  setTradePair(pair: TradePair): void {
    this._tradPair = pair;
    for (const published of [this.books, this.trades, this.balances]) published.clear();
    this.startRefreshData();
  }

  startRefreshData(): void {
    this.stopRefreshData();
    this._subscriptions = new Subscription();
    const provider = this._dataProvider1 ?? this._publicDataProvider;
    const pair = this._tradPair;
    if (!pair) return;
    this.poll(DEPTH_INTERVAL_MS, () => provider.queryLatestDepth(pair), this.books);
    this.poll(TRADE_INTERVAL_MS, () => provider.queryLatestTrade(pair), this.trades);
    this.refreshBalances();
  }
  stopRefreshData(): void {
    this._subscriptions.unsubscribe();
  }

  /** A tick during a slow answer is left out, and a failed question is passed over. */
  private poll<T>(interval: number, fetch: () => Observable<T>, target: LatestValue<T>): void {
    const answers = timer(0, interval).pipe(
      exhaustMap(() => fetch().pipe(catchError(() => EMPTY))),
    );
    this._subscriptions.add(answers.subscribe((value) => target.set(value)));
  }

  /** Balances are read anew by each start, and whenever somebody asks. */
  refreshBalances(): void {
    const pair = this._tradPair;
    const [first, second] = [this._dataProvider1, this._dataProvider2];
    if (!pair || !first) return;
    const providers = second && first.supportMultiAccount() ? [first, second] : [first];
    const answers = forkJoin(providers.map((provider) => provider.queryBalances())).pipe(
      map((lists) => lists.map((list) => this._getCurrencyBalanceData(pair, list))),
      catchError(() => EMPTY),
    );
    this._subscriptions.add(
      answers.subscribe(([apiKey1Balance, apiKey2Balance]) => {
        if (!apiKey1Balance) return;
        this.multiAccount = !!apiKey2Balance;
        this.balances.set({
          multiAccount: this.multiAccount,
          apiKey1Balance,
          ...(apiKey2Balance && { apiKey2Balance }),
        });
      }),
    );
  }

  _getCurrencyBalanceData(pair: TradePair, list: readonly CurrencyBalance[]): PairBalance {
    const rowOf = (code: string): CurrencyBalance => {
      const currency = code.toLowerCase();
      const none = { currency, amount: 0, available: 0, frozen: 0 };
      return list.findLast((row) => row.currency.toLowerCase() === currency) ?? none;
    };
    const [base, quote] = [rowOf(pair.base), rowOf(pair.quote)];
    return {
      base: base.currency,
      baseBalance: base.amount,
      baseAvaliable: base.available,
      quote: quote.currency,
      quoteBalance: quote.amount,
      quoteAvaliable: quote.available,
    };
  }

  /** Between the best bid and the best ask; nothing before the pair's first book. */
  calculateTradePrice(): number | undefined {
    return this.orderbook && midPrice(this.orderbook);
  }
  /** The same from a fresh look at the book; 0 when it can't be had. */
  getOrderPrice(): Observable<number> {
    const provider = this._dataProvider1;
    if (!provider || !this._tradPair) return of(0);
    return provider.queryLatestDepth(this._tradPair).pipe(
      map((book) => midPrice(book) ?? 0),
      catchError(() => of(0)),
    );
  }
}
