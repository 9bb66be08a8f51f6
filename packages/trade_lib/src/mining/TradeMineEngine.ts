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

export interface PairBalance {
  base: string;
  baseBalance: number;
  baseAvaliable: number;
  quote: string;
  quoteBalance: number;
  quoteAvaliable: number;
}

export interface MiningBalance {
  /** Whether there are two keys, which belong to two accounts. */
  multiAccount: boolean;
  apiKey1Balance: PairBalance;
  apiKey2Balance?: PairBalance;
}

const DEPTH_INTERVAL_MS = 3000;
const TRADE_INTERVAL_MS = 2000;

/**
 * The middle of the best bid and the best ask; `undefined` while one side of the order book is
 * empty.
 */
const midPrice = ({ askPrice, bidPrice }: LatestDepth): number | undefined =>
  askPrice > 0 && bidPrice > 0 ? (askPrice + bidPrice) / 2 : undefined;

/** Stores the latest value and emits each new one. New subscribers don't receive earlier values. */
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
 * Polls the prices of a pair on one exchange, and reads the balances of one or two keys. Places no
 * orders.
 */
export class TradeMineEngine {
  private _dataProvider1?: TradeDataProvider;
  private _dataProvider2?: TradeDataProvider;
  private _tradPair?: TradePair;
  private _subscriptions = new Subscription();
  private readonly books = new LatestValue<LatestDepth>();
  private readonly trades = new LatestValue<LatestTrade>();
  private readonly balances = new LatestValue<MiningBalance>();
  multiAccount = false;

  constructor(
    /** The client that fetches the prices while there is no key. */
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

  /**
   * Sends a request at regular intervals, but not while the previous one is pending, and ignores
   * failed requests.
   */
  private poll<T>(interval: number, fetch: () => Observable<T>, target: LatestValue<T>): void {
    const answers = timer(0, interval).pipe(
      exhaustMap(() => fetch().pipe(catchError(() => EMPTY))),
    );
    this._subscriptions.add(answers.subscribe((value) => target.set(value)));
  }

  /** Fetches the balances once: unlike prices, they aren't polled. */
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

  /** The middle of the best bid and the best ask; `undefined` before the first order book. */
  calculateTradePrice(): number | undefined {
    return this.orderbook && midPrice(this.orderbook);
  }
  /** Fetches the order book and returns its middle price, or 0 if there is none. */
  getOrderPrice(): Observable<number> {
    const provider = this._dataProvider1;
    if (!provider || !this._tradPair) return of(0);
    return provider.queryLatestDepth(this._tradPair).pipe(
      map((book) => midPrice(book) ?? 0),
      catchError(() => of(0)),
    );
  }
}
