import { concatMap, type Observable, repeat, Subject, type Subscription, timer } from 'rxjs';
import { ExchangeOrderStatus } from '../../enums/tradeEnums';
import { requestWithRetry } from '../../http/requestWithRetry';
import {
  asReceived,
  createPostRequestObservable,
  createPutRequestObservable,
} from '../../http/transport';
import type { ExchangeOrder } from '../../orders/ExchangeOrder';
import { handleState } from '../../orders/orderState';
import { Console } from '../Console';
import type { StreamTicker } from '../ExchangeClient';
import { exchangeHosts } from '../exchangeHosts';
import { exchangeClass } from './droppedExchange';
import { type ExchangeKey, keepNames, spotOnly } from './settings';
import { transfer2ConnectorWebSocket } from './transfer2ConnectorWebSocket';

/** An order update in the exchange's stream of user data. */
interface ExecutionReport {
  /** The kind of the event: "executionReport". */
  e: string;
  /** The pair: "BTCUSDT". */
  s: string;
  /** The side: "BUY". */
  S: string;
  /** The type: "LIMIT". */
  o: string;
  /** The amount. */
  q: string;
  /** The price. */
  p: string;
  /** The status: "PARTIALLY_FILLED". */
  X: string;
  /** The id. */
  i: number;
  /** The filled amount. */
  z: string;
  /** The price of the last trade. */
  L: string;
  /** The time of the last trade, in milliseconds since 1970. */
  T: number;
}

/**
 * An update of one of the user's orders. It is an `ExchangeOrder`, except that some numbers are
 * texts, as the exchange sends them.
 */
interface OrderUpdate extends Omit<ExchangeOrder, 'orderType' | 'exchangeCustomOrder'> {
  orderType: string;
  exchangeCustomOrder: {
    side: string;
    type: string;
    price: string;
    amount: string;
    filled_amount: string;
    filled_value: number;
    fee: number;
    feeCoin: string;
    source: string;
  };
}

const DEPTH_LEVELS = 10;
/**
 * The pause between keep-alive requests for the stream of order updates. The exchange closes the
 * stream after an hour without such a request.
 */
const KEEP_ALIVE_INTERVAL_MS = 50 * 60 * 1000;
const RECONNECT_DELAY_MS = 2000;

const states: ReadonlyMap<string, ExchangeOrderStatus> = new Map([
  ['NEW', ExchangeOrderStatus.submitted],
  ['PARTIALLY_FILLED', ExchangeOrderStatus.submitted],
  ['FILLED', ExchangeOrderStatus.filled],
  ['TRADE', ExchangeOrderStatus.filled],
  ['PENDING_CANCEL', ExchangeOrderStatus.canceling],
]);

export class BinanceEx extends transfer2ConnectorWebSocket(exchangeClass('binance')) {
  readonly _wsEndpoint: string;
  _keepAliveSubscription?: Subscription;
  private _orderSubscription?: Subscription;
  /** The exchange's time when it was last requested, in milliseconds since 1970. */
  _serverTime?: number;
  declare publicGetTime: () => Promise<{ serverTime: number }>;

  constructor({ key, secret, isCN }: ExchangeKey) {
    const hosts = exchangeHosts.binance;
    const rest = isCN ? hosts.restInChina : hosts.rest;
    const [v1, v3] = [`${rest}/api/v1`, `${rest}/api/v3`];
    super({
      ...spotOnly,
      apiKey: key,
      secret,
      urls: { api: { public: v1, v1, private: v3, v3 } },
      commonCurrencies: keepNames('YOYO', 'BCC', 'BCHABC', 'BCHSV'),
      options: {
        ...spotOnly.options,
        // Keep `fetchMargins` and `fetchCurrencies` off: with either of them, the library would
        // send the user's key to another host.
        fetchMargins: false,
        fetchCurrencies: false,
        // Without `quoteOrderQty: false`, the library would send market orders for a sum of money
        // instead of a number of coins.
        createOrder: { quoteOrderQty: false },
      },
    });
    this._wsEndpoint = isCN ? hosts.socketInChina : hosts.socket;
    this._webSocketConfig = {
      ticker: {
        connectUrl: (base, quote) => this.getTickerWebSocketUrl(base, quote),
        onWebSocketResponse: (base, quote, data, stream) =>
          stream.next(this._parseTicker(base, quote, String(data))),
      },
      depth: {
        connectUrl: (base, quote) => this.getDepthWebSocketUrl(base, quote),
        onWebSocketResponse: (base, quote, data, stream) =>
          stream.next(this.parseDepth(base, quote, String(data))),
      },
    };
  }

  /**
   * Creates the id of a new order. The library's own method would add its author's referral code to
   * the id.
   */
  generateClientOrderId(): string {
    return this.uuid22();
  }

  getDepthWebSocketUrl(base: string, quote: string): string {
    return `${this._wsEndpoint}/ws/${this._symbol(base, quote)}@depth${DEPTH_LEVELS}`;
  }
  getTickerWebSocketUrl(base: string, quote: string): string {
    return `${this._wsEndpoint}/ws/${this._symbol(base, quote)}@ticker`;
  }
  _symbol(base: string, quote: string): string {
    return (base + quote).toLowerCase();
  }

  override _parseTicker(base: string, quote: string, text: string): StreamTicker {
    const { s, c, Q, x, h, l, v, q } = JSON.parse(text);
    return {
      symbol: s,
      base,
      quote,
      latest: Number(c),
      latestAmount: Number(Q),
      prev24HPrice: Number(x),
      high: Number(h),
      low: Number(l),
      baseVol: Number(v),
      quoteVol: Number(q),
    };
  }

  setupOrderWebSocket(listenKey: string, base: string, quote: string): Observable<OrderUpdate> {
    this._stop = false;
    this._webSocketOrderClose();
    const stream = new Subject<OrderUpdate>();
    const symbol = (base + quote).toUpperCase();
    this.openSocket('Order', `${this._wsEndpoint}/ws/${listenKey}`, {
      stream,
      onOpen: () => Console.tag('BinanceEx', 'WS-Order: open()'),
      onMessage: (data) => {
        const event: ExecutionReport = JSON.parse(String(data));
        if (event.e === 'executionReport' && event.s === symbol) {
          stream.next(this._parseOrderInfo(event, base, quote));
        }
      },
    });
    return stream.asObservable();
  }

  /**
   * Streams the updates of the user's orders of one pair. The stream never ends or fails: it
   * reconnects.
   */
  override webSocketOrder(base: string, quote: string): Observable<OrderUpdate> {
    this.stopOrderStream();
    const { url, headers } = this.sign('userDataStream', ['public'], 'POST');
    const orders = new Subject<OrderUpdate>();
    const connect = () =>
      createPostRequestObservable(url, headers, undefined, asReceived<{ listenKey: string }>).pipe(
        concatMap(({ listenKey }) => {
          this.keepAliveUserDataStream(listenKey);
          return this.setupOrderWebSocket(listenKey, base, quote);
        }),
      );
    this._orderSubscription = requestWithRetry(connect, {
      name: 'orders of Binance',
      waitsFromStart: true,
    })
      .pipe(repeat({ delay: RECONNECT_DELAY_MS }))
      .subscribe(orders);
    return orders.asObservable();
  }

  private stopOrderStream(): void {
    this._orderSubscription?.unsubscribe();
    this._keepAliveSubscription?.unsubscribe();
  }

  /** Closes all streams, and stops the timer that keeps the order stream alive. */
  override close(): void {
    super.close();
    this.stopOrderStream();
  }

  keepAliveUserDataStream(listenKey: string): void {
    this._keepAliveSubscription?.unsubscribe();
    const { url, headers, body } = this.sign('userDataStream', ['public'], 'PUT', { listenKey });
    this._keepAliveSubscription = timer(KEEP_ALIVE_INTERVAL_MS, KEEP_ALIVE_INTERVAL_MS)
      .pipe(
        concatMap(() =>
          createPutRequestObservable(url, headers, body, asReceived, { mayBeSentTwice: true }),
        ),
      )
      .subscribe({ error: () => {} });
  }

  _parseOrderInfo(event: ExecutionReport, base: string, quote: string): OrderUpdate {
    const state = this._parseState(event.X);
    return {
      id: String(event.i),
      orderType: event.o,
      base,
      quote,
      symbol: event.s,
      timestamp: event.T,
      baseDisplay: base,
      isLeverage: false,
      state,
      isRunning: handleState(state),
      originOrderData: event,
      exchangeCustomOrder: {
        side: event.S,
        type: event.o,
        price: event.p,
        amount: event.q,
        filled_amount: event.z,
        filled_value: Number(event.L) * Number(event.z),
        fee: 0,
        feeCoin: '',
        source: '',
      },
    };
  }

  _parseState(status: string): ExchangeOrderStatus {
    return states.get(status) ?? ExchangeOrderStatus.canceled;
  }
}
