/*
 * Loads prices, order books, trades, balances and manual orders through one exchange client, and
 * places and cancels manual orders. Requests go through withClient, which looks up apiImpl on
 * subscription, and the answers are then mapped to the library's own records. Capability flags
 * inherited from BaseTradingApi choose between streams and REST polling for tickers and order
 * books. Set apiImpl before subscribing to a returned stream; getTickerImpl reads it earlier, at
 * the call, to choose its source.
 */
import {
  catchError,
  defer,
  EMPTY,
  exhaustMap,
  ignoreElements,
  isObservable,
  map,
  merge,
  type Observable,
  type ObservableInput,
  of,
  timer,
} from 'rxjs';
import type { BalanceItem, FullBalance } from '../balances/FullBalance';
import type { LocalAdapter } from '../context/LocalAdapter';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { expect } from '../errors/expect';
import type { ExchangeClient } from '../exchangeClients/ExchangeClient';
import * as records from '../exchangeClients/readClientRecords';
import type { OrderBook } from '../market/marketRecords';
import { getOrderBookDataFromKVServerObservable } from '../market/orderBook';
import { afterFilter } from '../market/orderFilter';
import type { CreateOrderRequest, CreateOrderResult } from '../orders/CreateOrderRequest';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { SpotOrderRecord } from '../orders/wire/spotOrderRecord';
import { coinNameLookup } from '../pairs/coinNameLookup';
import type { PublicTrade } from '../pairs/PublicTrade';
import type { Ticker } from '../pairs/Ticker';
import { BaseTradingApi } from './BaseTradingApi';
import { withPrices } from './localBalance';

/**
 * Ticks that fall into a running round are skipped, not queued. A round that starts at 0 ms and
 * takes 7000 ms loses the tick at 5000, so the next request goes out at 10000.
 */
const POLL_INTERVAL_MS = 5000;
/**
 * After an error the stream stays silent for this time and then completes, so subscribers see an
 * end and not the error. The silence also keeps a caller that resubscribes on completion from
 * sending failing requests back to back.
 */
const PAUSE_AFTER_FAILURE_MS = 2000;

/**
 * Sends a request at regular intervals, but not while the previous one is running. The first
 * failure ends the polling after a pause.
 */
const poll = <T>(round: () => Observable<T>): Observable<T> =>
  timer(0, POLL_INTERVAL_MS).pipe(
    exhaustMap(round),
    catchError(() => timer(PAUSE_AFTER_FAILURE_MS).pipe(ignoreElements())),
  );

/** Trades directly with an exchange, through the client that each subclass sets. */
export class BaseExchangeAPIAdapterImpl extends BaseTradingApi implements LocalAdapter {
  /** The exchange's client. Without it, every request fails. */
  apiImpl?: ExchangeClient;
  /**
   * The book last passed to mergeOrderBook, or null before the first one. Books fetched by REST
   * don't go through that method.
   */
  exchangeOrderBookCache: OrderBook | null = null;
  customOrderCache: ExchangeOrder[] = [];

  /**
   * Runs the request once for each subscription, with the client that is set at that moment.
   * Nothing is sent when the method is merely called.
   */
  protected withClient<T>(request: (client: ExchangeClient) => ObservableInput<T>): Observable<T> {
    return defer(() => {
      // Thrown inside defer, this reaches subscribers as an error of the stream, so the catchError
      // in poll and in queryDepthDataWithRestApi can handle it.
      if (!this.apiImpl) throw ErrorGenerate.generateError(-1, 'no exchange client');
      return request(this.apiImpl);
    });
  }

  /**
   * The precision mode is read from the client when the markets have arrived, and is handed over
   * with each market.
   */
  override getExchangeSymbolsObservable = () =>
    this.withClient((client) => client.fetchMarkets()).pipe(
      map((markets) =>
        markets.map((market) => records.readClientMarket(market, this.apiImpl?.precisionMode)),
      ),
    );

  // Methods that load prices, order books and trades.
  override getTickerImpl = (base: string, quote: string): Observable<Ticker> => {
    // Read at the call and not on subscription, because the choice between stream and polling is
    // made here. A client set later doesn't change a stream that was already returned.
    const client = this.apiImpl;
    // Both the exchange's flag and the client's method are needed for streaming. With no client at
    // all, the polling path is taken, where withClient fails and poll completes after its pause.
    if (!this.supportWebSocketTicker() || !client?.webSocketTicker) {
      return this._getTickerRequestObservable(base, quote);
    }
    // Errors of the live stream reach the subscriber, unlike those of the polled ticker.
    return client.webSocketTicker(base, quote).pipe(map(records.readStreamTicker));
  };
  _getTickerRequestObservable = (base: string, quote: string): Observable<Ticker> =>
    poll(() =>
      this.withClient((client) => client.fetchTicker(this._toSymbol(base, quote))).pipe(
        map((ticker) => records.readClientTicker({ base, quote }, ticker)),
      ),
    );
  /** Fetches the order book by REST. Gives an empty order book when the request fails. */
  queryDepthDataWithRestApi = (base: string, quote: string): Observable<OrderBook> =>
    this.withClient((client) => {
      // The client may answer with a stream or with a promise. A stream is passed on unconverted,
      // so it has to emit finished OrderBook records; a promised answer goes through
      // readClientBook first.
      const book = client.fetchOrderBook(this._toSymbol(base, quote));
      return isObservable(book)
        ? book
        : book.then((answer) => records.readClientBook({ base, quote }, answer));
    }).pipe(catchError(() => of({ base, quote, bids: [], asks: [] })));
  /**
   * A failed request already became an empty book inside the round, so it doesn't end the polling
   * as a failed ticker request does. The next tick simply tries again.
   */
  _getDepthRequestObservable = (base: string, quote: string): Observable<OrderBook> =>
    poll(() => this.queryDepthDataWithRestApi(base, quote));
  /**
   * Replaces the cached book as a whole and returns the same object. It is looked up for each live
   * book, so a subclass that combines partial updates can override it.
   */
  mergeOrderBook = (book: OrderBook): OrderBook => {
    this.exchangeOrderBookCache = book;
    return book;
  };
  override getDepthData = (base: string, quote: string): Observable<OrderBook> => {
    // Checked first, so this source wins even when the exchange also supports depth streams.
    if (this.supportKVOrderBookWebSocket()) {
      return getOrderBookDataFromKVServerObservable(this, base, quote);
    }
    if (!this.supportWebSocketDepth()) return this._getDepthRequestObservable(base, quote);
    // A client without webSocketDepth contributes an empty stream, which leaves just the single
    // REST book.
    const live = this.withClient((client) => client.webSocketDepth?.(base, quote) ?? EMPTY);
    // Both sources are subscribed to at once, so the first book can come from either. A failed
    // REST request gives an empty book, while an error of the live stream ends the merged one.
    return merge(
      this.queryDepthDataWithRestApi(base, quote),
      live.pipe(map((book) => this.mergeOrderBook(book))),
    );
  };
  /**
   * Also runs through the inherited unInitialized. Without a client, or with one that has no close
   * method, it does nothing.
   */
  override pauseWebSocket = (): void => {
    if (this.supportWebSocketDepth()) this.apiImpl?.close?.();
  };

  _queryConnectorTrades = (base: string, quote: string): Observable<PublicTrade[]> => {
    if (this.apiImpl && !this.apiImpl.has.fetchTrades) {
      // Thrown at the call, before there is a stream, so a catchError on the result can't see it.
      // A missing client, by contrast, fails on subscription.
      throw `${this.apiKey.market} not support fetch trades`;
    }
    return this.withClient((client) => client.fetchTrades(this._toSymbol(base, quote))).pipe(
      map((trades) => trades.map((trade) => records.readClientTrade({ base, quote }, trade))),
    );
  };
  override getTrades = (base: string, quote: string) => this._queryConnectorTrades(base, quote);

  // Methods that load balances, and check whether the key may trade. A key that can read balances
  // counts as one that may trade.
  getCustomBalancesObservable = (): Observable<BalanceItem[]> =>
    this.withClient((client) => client.fetchBalance()).pipe(
      map((answer) => records.readClientBalances(answer, coinNameLookup(this.symbols ?? []))),
    );
  override getBalanceObservable = () => this.getCustomBalancesObservable();
  /**
   * Takes no balance type, so the argument that fetchFullBalanceObservable passes on has no effect
   * here.
   */
  override fetchFullBalance = (): Observable<FullBalance> =>
    withPrices(this.getCustomBalancesObservable(), this.apiKey.market);
  /**
   * Uses the single request and not the polled getBalances, whose endless retry would hide the
   * failure that this check has to report.
   */
  override checkPermissionImpl = (): Observable<string> =>
    this.getBalancesOnce().pipe(map(() => ''));

  // Methods that place, cancel and list manual orders.
  override createOrder = (request: CreateOrderRequest): Observable<CreateOrderResult> => {
    // An order without customParam is treated as a bot order and refused at the call, not through
    // the stream.
    if (!request.customParam) throw `${this.apiKey.market} not support bot order`;
    // Passed as a callback, so the order request isn't even built until afterFilter calls it.
    return afterFilter(this, request, () => this.createCustomOrder(request));
  };
  /** Places a manual order, once for each subscription. */
  createCustomOrder = (request: CreateOrderRequest): Observable<CreateOrderResult> => {
    const { base, quote, type, side, amount, price } = expect(
      request.customParam,
    ).to.not.be.empty();
    // The status is set here and doesn't come from the exchange. A refused order shows up as an
    // error of the stream, not as another status.
    return this.withClient((client) =>
      client.createOrder(this._toSymbol(base, quote), type, side, amount, price),
    ).pipe(map(({ id, data }) => ({ status: 0, orderId: id, orderData: data })));
  };
  createMarketOrder = (_request: CreateOrderRequest): never => {
    throw 'not implement';
  };
  override cancelOrder = (order: ExchangeOrder): Observable<string> => {
    // Order types other than these two count as bots, and are refused before a request is built.
    if (order.orderType !== 'market' && order.orderType !== 'limit') {
      throw `${this.apiKey.market} cancel bot order error`;
    }
    return this.cancelCustomOrder(order);
  };
  /**
   * Cancels an order. Throws without an order id, because many exchanges would then cancel every
   * open order of the pair.
   */
  cancelCustomOrder = (order: ExchangeOrder): Observable<string> => {
    if (!order.id) throw `${this.apiKey.market} cancel order without id`;
    // Emits the id of the given order once the client has answered; the answer itself is dropped.
    return this.withClient((client) => this.sendCancel(client, order)).pipe(map(() => order.id));
  };
  /**
   * The step to override for exchanges that need other cancel arguments. The id check and the
   * emitted result stay in cancelCustomOrder.
   */
  protected sendCancel(
    client: ExchangeClient,
    { id, base, quote }: ExchangeOrder,
  ): ObservableInput<unknown> {
    return client.cancelOrder(id, this._toSymbol(base, quote));
  }
  /**
   * Asks by id alone, without a pair, so it suits clients that can find an order that way.
   */
  queryOrderById = (id: string): Observable<ExchangeOrder> =>
    this.withClient((client) => client.fetchOrder(id)).pipe(map(records.readClientOrder));
  override queryCustomOpenOrdersRestApi = (
    base = '',
    quote = '',
  ): Observable<SpotOrderRecord[]> => {
    // Computed once, so that the request and the conversion use the same symbol.
    // readSpotOrder(symbol) returns the function that converts each order.
    const symbol = this._toSymbol(base, quote);
    return this.withClient((client) => client.fetchOpenOrders(symbol)).pipe(
      map((orders) => orders.map(records.readSpotOrder(symbol))),
    );
  };
  override queryCustomClosedOrdersRestApi = (
    base = '',
    quote = '',
  ): Observable<SpotOrderRecord[]> => {
    const symbol = this._toSymbol(base, quote);
    return this.withClient((client) => client.fetchClosedOrders(symbol)).pipe(
      map((orders) => orders.map(records.readSpotOrder(symbol))),
    );
  };
}
