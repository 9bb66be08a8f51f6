/*
 * Keeps the latest market data of one exchange in memory and passes it on to subscribers. A
 * received frame goes through `readFrame`, is converted to the app's records and is stored in one
 * `DataRequest` per kind of data, which then emits it to the observables. Those observables are
 * set up with the cached value, so late subscribers need not wait for a frame. What the service
 * should send follows from `exchange`, `pair` and the two `use` flags: the requests go out when a
 * connection opens and again when a setter changes one of them.
 */
import { distinctUntilChanged, filter, interval, map, type Observable } from 'rxjs';
import { State } from '../enums/State';
import { requestWithRetry } from '../http/requestWithRetry';
import { type Pair, toSymbol } from '../pairs/exchangeSymbols';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { BaseWebSocket, type SocketConfig } from '../sockets/BaseWebSocket';
import { DataRequest } from '../sockets/DataRequest';
import { isPair, type MarketFrame, readFrame, withDirection } from './marketFrames';
import {
  DataType,
  type MarketTicker,
  type MarketTrade,
  type OrderBook,
  readOrderBook,
  readTicker,
  readTrade,
} from './marketRecords';

/** Tickers by symbol: "BTC/USDT". */
type Tickers = Record<string, MarketTicker>;

/**
 * `undefined` stands for a selected ticker or order book that has not arrived yet; for trades, the
 * empty list does.
 */
interface MarketMessages {
  [DataType.ticker]: Tickers;
  [DataType.selectedTicker]: MarketTicker | undefined;
  [DataType.orderBook]: OrderBook | undefined;
  [DataType.trade]: MarketTrade[];
}

/**
 * With `getDefaultPair`, the connection is not opened until that observable delivers a pair or
 * fails.
 */
interface ExchangeSocketConfig extends SocketConfig {
  exchange: string;
  useTicker: boolean;
  useOrderBookAndTrade: boolean;
  getDefaultPair?: Observable<Pair>;
}

/**
 * Both channels travel in one request, as "order.book,trades.history", so they are always switched
 * on and off together.
 */
const PAIR_CHANNELS = `${DataType.orderBook},${DataType.trade}`;

/**
 * All tickers of one exchange, and the order book and trades of the pair that is selected on it.
 * Only other host apps use this class: this app gets its prices from the quotation socket in
 * `trade_processors`.
 */
export class ExchangeWebSocket extends BaseWebSocket<MarketMessages, ExchangeSocketConfig> {
  exchange: string;
  useTicker: boolean;
  useOrderBookAndTrade: boolean;
  pair?: Pair;
  /** When the first tickers arrived, in milliseconds; 0 until then. */
  firstTickerTime = 0;

  /**
   * Emits a copy because `storeTickers` changes the cached object in place; without it, a
   * subscriber's earlier value would change under its hands.
   */
  private readonly ticker = new DataRequest<Tickers>(
    (tickers) => this.emit(DataType.ticker, { ...tickers }),
    {},
  );
  private readonly selectedTicker = new DataRequest<MarketTicker | undefined>(
    (ticker) => this.emit(DataType.selectedTicker, ticker),
    undefined,
  );
  private readonly orderBook = new DataRequest<OrderBook | undefined>(
    (book) => this.emit(DataType.orderBook, book),
    undefined,
  );
  private readonly trade = new DataRequest<MarketTrade[]>(
    (trades) => this.emit(DataType.trade, [...trades]),
    [],
  );

  constructor(config: ExchangeSocketConfig) {
    super(config);
    this.exchange = config.exchange;
    this.useTicker = config.useTicker;
    this.useOrderBookAndTrade = config.useOrderBookAndTrade;
    // The timer may start before the connection exists: `checkDisconnect` does nothing until the
    // state is `DONE`.
    interval(500).subscribe(() => this.checkDisconnect());
    if (!config.getDefaultPair) {
      this.open();
      return;
    }
    config.getDefaultPair.subscribe({
      next: (pair) => {
        // Keeps a pair that `setPair` has chosen while the default pair was still loading.
        this.pair ??= pair;
        this.open();
      },
      // Without a default pair the tickers can still be received, so a failure to load it does not
      // prevent the connection.
      error: () => this.open(),
    });
  }

  open(): void {
    this.close();
    // `connect` is passed as a function so that each attempt builds its URL from the exchange and
    // pair of that moment, not from those of the first attempt.
    this.subscription = requestWithRetry(() => this.connect(), {
      name: 'ExchangeWebSocket',
    }).subscribe((frame) => this.handleFrame(frame));
  }

  /**
   * The new exchange must be set before the requests are sent, as they read it from the field. It
   * also makes `storeTickers` skip tickers of the previous exchange that arrive late. The selected
   * pair is kept.
   */
  setExchange(exchange: string): void {
    if (exchange === this.exchange) return;
    this.exchange = exchange;
    this.ticker.resetData({});
    this.selectedTicker.resetData(undefined);
    this.orderBook.resetData(undefined);
    this.trade.resetData([]);
    this.subscribeTicker();
    this.subscribeOrderBookAndTrade();
  }

  /**
   * Pairs are compared by their names, so passing an equal copy neither clears the data nor sends
   * a request.
   */
  setPair(pair: Pair): void {
    if (isPair(this.pair, pair)) return;
    this.pair = pair;
    // The tickers of all pairs are cached already, so the new pair's price can be shown at once;
    // it is `undefined` if none has arrived for it.
    this.selectedTicker.resetData(this.ticker.cachedData[toSymbol(pair.base, pair.quote)]);
    this.orderBook.resetData(undefined);
    this.trade.resetData([]);
    this.subscribeOrderBookAndTrade();
  }

  setUseOrderBookAndTrade(use: boolean): void {
    if (use === this.useOrderBookAndTrade) return;
    this.useOrderBookAndTrade = use;
    if (use) this.subscribeOrderBookAndTrade();
    else this.unSubscribeOrderBookAndTrade();
  }

  /**
   * Returns `undefined` instead of an empty list, which lets other methods use it to ask whether
   * there are any tickers yet.
   */
  getCachedTicker(): MarketTicker[] | undefined {
    const tickers = Object.values(this.ticker.cachedData);
    return tickers.length > 0 ? tickers : undefined;
  }

  /**
   * Uses tickers that the app has saved earlier, unless the socket has received tickers already.
   */
  setCachedTicker(saved: MarketTicker[] | undefined): void {
    // Saved tickers take the same path as received ones, so those of another exchange are skipped.
    // They do not set `firstTickerTime`.
    if (saved && !this.getCachedTicker()) this.storeTickers(saved);
  }

  /**
   * Throws at the call itself, not through the observable, when the socket was configured without
   * tickers. With an empty cache there is no initial value.
   */
  getTickerObservable(): Observable<Tickers> {
    this.checkUsesTicker();
    return this.createDataObservable(DataType.ticker, (subscriber) => {
      if (this.getCachedTicker()) subscriber.next({ ...this.ticker.cachedData });
    });
  }

  /**
   * Emits only when the latest price differs: the prices 5, 4, 4, 6 arrive as 5, 4, 6. A change of
   * volume, high or low alone is therefore not reported. Nothing is emitted until the pair has a
   * ticker.
   */
  getTickerObservableByPair(base: string, quote: string): Observable<MarketTicker> {
    const symbol = toSymbol(base, quote);
    return this.getTickerObservable().pipe(
      map((tickers) => tickers[symbol]),
      filter((ticker) => ticker !== undefined),
      distinctUntilChanged((previous, next) => previous.latest === next.latest),
    );
  }

  getSelectedTickerObservable(): Observable<MarketTicker | undefined> {
    this.checkUsesTicker();
    return this.createDataObservable(DataType.selectedTicker, (subscriber) =>
      subscriber.next(this.selectedTicker.cachedData),
    );
  }

  getOrderBookObservable(): Observable<OrderBook | undefined> {
    return this.createDataObservable(DataType.orderBook, (subscriber) =>
      subscriber.next(this.orderBook.cachedData),
    );
  }

  getTradeObservable(): Observable<MarketTrade[]> {
    return this.createDataObservable(DataType.trade, (subscriber) =>
      subscriber.next([...this.trade.cachedData]),
    );
  }

  /**
   * `connect` puts the pair into the URL even if its order book and trades are not wanted, so in
   * that case an empty subscription follows.
   */
  protected override onOpen(): void {
    this.subscribeTicker();
    if (this.useOrderBookAndTrade) this.subscribeOrderBookAndTrade();
    else if (this.pair) this.unSubscribeOrderBookAndTrade();
  }

  /**
   * With a first opening at 1000 and first tickers at 1350, the message ends in "ticker cost:
   * 350". The cost is left out until tickers have arrived.
   */
  override reportState(): void {
    const { firstTickerTime, firstOpenTime } = this;
    const cost = firstTickerTime > 0 ? ` ticker cost: ${firstTickerTime - firstOpenTime}` : '';
    this.config.stateCallback?.(
      this.connectionState,
      `${this.getBaseStateMessage()} firstTickerTime: ${firstTickerTime}${cost}`,
    );
  }

  private connect(): Observable<unknown> {
    this.log('open exchange websocket');
    this.startAttempt();
    this.ticker.resetTime();
    const { webSocketHost } = getTradeDependencyInstance().getRunTimeHost();
    const { exchange, pair } = this;
    const pairQuery = pair ? `&base=${pair.base}&quote=${pair.quote}` : '';
    // The pair is sent only along with an exchange, for example
    // "?exchange=kucoin&base=BTC&quote=USDT".
    const query = exchange ? `?exchange=${exchange}${pairQuery}` : '';
    return this.createWebSocket(`${webSocketHost}/stream${query}`);
  }

  private handleFrame(received: unknown): void {
    if (received === undefined) this.log('websocket no data');
    const frame = readFrame(received);
    // An error from reading a malformed frame must not leave this method, so that only that frame
    // is lost. An order book frame with an empty list, for instance, throws in `readOrderBook`.
    try {
      if (frame) this.handle(frame);
    } catch (error) {
      this.log(`frame dropped: ${error}`);
    }
  }

  /**
   * `readFrame` lets just three channels through, so the last branch can only be trades.
   */
  private handle({ channel, data }: MarketFrame): void {
    if (channel === DataType.ticker) this.handleTicker(data.map(readTicker));
    else if (channel === DataType.orderBook) this.handleOrderBook(readOrderBook(data[0]));
    else this.handleTrade(data.map(readTrade));
  }

  private handleTicker(received: readonly MarketTicker[]): void {
    this.storeTickers(received);
    // While the cache is still empty, as after a first frame with nothing but other exchanges'
    // tickers, the time stays 0.
    if (this.firstTickerTime === 0 && this.getCachedTicker()) {
      this.firstTickerTime = Date.now();
      this.reportState();
    }
  }

  /**
   * Merges tickers into the cache: symbols that are absent from the frame keep their last ticker.
   * All tickers are stored before the single emission at the end, so subscribers get one update
   * per call.
   */
  private storeTickers(received: readonly MarketTicker[]): void {
    const tickers = this.ticker.cachedData;
    for (const next of received) {
      if (next.exchange !== this.exchange) continue;
      // Needs the previous ticker of the symbol, so this must come before the cache entry is
      // replaced.
      const ticker = withDirection(next, tickers[next.symbol]);
      if (isPair(this.pair, ticker)) {
        this.selectedTicker.setCacheData(ticker);
        this.selectedTicker.emitData();
      }
      tickers[ticker.symbol] = ticker;
    }
    this.ticker.emitData();
  }

  private handleOrderBook(book: OrderBook): void {
    // A book of the previous pair can still arrive after `setPair`. As `readOrderBook` turns names
    // into upper case, the selected pair must be in upper case to match.
    if (!isPair(this.pair, book)) return;
    this.orderBook.setCacheData(book);
    this.orderBook.emitData();
  }

  /**
   * Handles a frame with public trades. Each frame contains the whole list of trades that screens
   * show.
   */
  private handleTrade(trades: MarketTrade[]): void {
    // An empty list is ignored, so it does not clear the trades shown. The first trade decides for
    // the whole list.
    if (!trades[0] || !isPair(this.pair, trades[0])) return;
    this.trade.setCacheData(trades);
    this.trade.emitData();
  }

  /** Subscribes to the tickers again when they stop arriving although the connection is open. */
  private checkDisconnect(): void {
    const isConnected = this.subscription && this.connectionState === State.DONE;
    // Only the tickers are watched for silence, so a socket without them never subscribes again
    // this way.
    if (!isConnected || !this.useTicker || !this.ticker.checkDisconnect()) return;
    this.subscribeTicker();
    this.ticker.afterReSubscribe();
    this.orderBook.afterReSubscribe();
    this.trade.afterReSubscribe();
  }

  private checkUsesTicker(): void {
    if (!this.useTicker) throw new Error('this websocket useTicker is false');
  }

  private subscribeTicker(): void {
    const { exchange } = this;
    if (exchange && this.useTicker) this.sendSubscription(DataType.ticker, { exchange });
  }

  private subscribeOrderBookAndTrade(): void {
    const { exchange, pair } = this;
    if (exchange && pair && this.useOrderBookAndTrade) {
      const { base, quote } = pair;
      this.sendSubscription(PAIR_CHANNELS, [{ exchange, base, quote }]);
    }
  }

  /**
   * There is no separate action for this: it is a "subscribe" request with an empty list of pairs.
   */
  private unSubscribeOrderBookAndTrade(): void {
    this.sendSubscription(PAIR_CHANNELS, []);
  }

  /**
   * Without a connection nothing is sent and nothing is queued. That loses no request, because
   * `onOpen` sends the current subscriptions once a connection is up. A standard WebSocket throws
   * when `send` is called while it is still connecting, hence the `catch`.
   */
  private sendSubscription(channel: string, data: object): void {
    try {
      this.webSocket?.send(JSON.stringify({ action: 'subscribe', channel, data }));
    } catch (error) {
      this.log(`send failed: ${error}`);
    }
  }
}
