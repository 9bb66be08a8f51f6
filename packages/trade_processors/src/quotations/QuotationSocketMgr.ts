import {
  getTradeDependencyInstance,
  type OpenSocket,
  requestWithRetry,
  type SocketClose,
  State,
} from '@kestrelvane/trade_lib';
import {
  BehaviorSubject,
  defer,
  filter,
  merge,
  type Observable,
  Subject,
  type Subscription,
  tap,
} from 'rxjs';
import type { QuotationConfig } from './BaseWebSocket';
import { CurrencyPriceWebSocket } from './CurrencyPriceWebSocket';
import { connectQuotations } from './connectQuotations';
import { failWhenSilent, SILENT } from './failWhenSilent';
import { KlineWebSocket } from './KlineWebSocket';
import { MarkPriceWebSocket } from './MarkPriceWebSocket';
import { OrderBookWebSocket } from './OrderBookWebSocket';
import type { QuotationFrame } from './quotationFrames';
import { logQuotation, TAG } from './quotationLog';
import { SubscribeEventType } from './SubscribeEventType';
import type { QuotationSubscription, SendSubscriptions } from './subscriptions';
import { TickerWebsocket } from './TickerWebsocket';
import { TradesWebSocket } from './TradesWebSocket';

/**
 * While the connection is down, a new subscription reconnects at once if the last attempt was at
 * least this long ago.
 */
const MIN_RECONNECT_MS = 1000;

const OPENED = 'opened';

/**
 * A frame without data. Like any frame, it resets the growing delay between the connection
 * attempts.
 */
const ALIVE_FRAME: QuotationFrame = { channel: SubscribeEventType.ticker, data: [] };

/** The app's one connection to the quotation service, which all screens share. */
export class QuotationSocketMgr {
  static readonly TAG = TAG;

  wsUrl = '';
  connectionState: State = State.UNKNOWN;
  /**
   * Whether the connection has failed, and the prices on the screen are outdated. False again as
   * soon as the next connection opens, even before it has received data: the service sends none for
   * pairs without a price.
   */
  readonly isDisconnected = new BehaviorSubject(false);
  /** Subscriptions that are sent as soon as the connection is open. */
  readonly actionSequence: [SubscribeEventType, QuotationSubscription[]][] = [];

  readonly markPriceWebSocket: MarkPriceWebSocket;
  readonly currencyWebSocket: CurrencyPriceWebSocket;
  readonly tickerWebSocket: TickerWebsocket;
  readonly orderBookWebSocket: OrderBookWebSocket;
  readonly tradesWebSocket: TradesWebSocket;
  readonly klineWebSocket: KlineWebSocket;

  private websocketInstance?: Observable<QuotationFrame>;
  private webSocket?: OpenSocket;
  private subscription?: Subscription;
  private attempt = 0;
  private startedAt = 0;

  /**
   * Connects at once. The host services must be installed before, since they provide the address.
   */
  constructor(readonly webSocketConfig: QuotationConfig) {
    this.markPriceWebSocket = new MarkPriceWebSocket(webSocketConfig, this.send);
    this.currencyWebSocket = new CurrencyPriceWebSocket(webSocketConfig, this.send);
    this.tickerWebSocket = new TickerWebsocket(webSocketConfig, this.send);
    this.orderBookWebSocket = new OrderBookWebSocket(webSocketConfig, this.send);
    this.tradesWebSocket = new TradesWebSocket(webSocketConfig, this.send);
    this.klineWebSocket = new KlineWebSocket(webSocketConfig, this.send);
    logQuotation(`init start ${Date.now()}`);
    this.tickerWebSocket.initTickerCachePrepare(webSocketConfig.disableCache);
    this.start();
  }

  readonly send: SendSubscriptions = (channel, list) => {
    if (this.webSocket) {
      this.sendFrame(this.webSocket, channel, list);
      return;
    }
    this.actionSequence.push([channel, list]);
    const isWaiting = this.subscription && this.connectionState === State.FAILED;
    if (isWaiting && Date.now() - this.startedAt > MIN_RECONNECT_MS) this.start();
  };

  private sendFrame(
    socket: OpenSocket,
    channel: SubscribeEventType,
    data: QuotationSubscription[],
  ): void {
    socket.send(JSON.stringify({ action: 'subscribe', channel, data }));
  }

  onAppStateChanged(paused: boolean): void {
    if (paused) {
      this.tickerWebSocket.onAppPause();
      logQuotation(`application paused ${Date.now()}`);
    } else {
      // Forgets a failure: a connection that failed in the background says nothing about the
      // present network.
      this.isDisconnected.next(false);
      this.start();
      logQuotation(`application resume ${Date.now()}`);
    }
  }

  /**
   * Sends all subscriptions over a new connection, which has none yet: first the queued ones, then
   * the complete list.
   */
  onInitStateDone(socket: OpenSocket): void {
    for (const [channel, list] of this.actionSequence.splice(0)) {
      this.sendFrame(socket, channel, list);
    }
    this.resubscribeAll();
  }

  /**
   * Sends all subscriptions again. Returns whether there are any, to which the service has to
   * respond.
   */
  private resubscribeAll(): boolean {
    const channels = [
      this.markPriceWebSocket,
      this.tickerWebSocket,
      this.tradesWebSocket,
      this.orderBookWebSocket,
      this.klineWebSocket,
    ];
    let hasSubscriptions = false;
    for (const channel of channels) {
      if (channel.reconnectWhenWsOpen()) hasSubscriptions = true;
    }
    return hasSubscriptions;
  }

  getCurrencyPriceWebSocket = () => this.currencyWebSocket;
  getTickerWebSocket = () => this.tickerWebSocket;
  getOrderBookWebSocket = () => this.orderBookWebSocket;
  getTradesWebSocket = () => this.tradesWebSocket;
  getMarkPriceWebSocket = () => this.markPriceWebSocket;
  getKlineWebSocket = () => this.klineWebSocket;

  getWebSocketSubject(): Observable<QuotationFrame> {
    this.websocketInstance ??= this.createWebSocketSubject();
    return this.websocketInstance;
  }

  createWebSocketSubject(): Observable<QuotationFrame> {
    this.wsUrl = `${getTradeDependencyInstance().getRunTimeHost().webSocketHost}/stream/v2`;
    return defer(() => {
      this.attempt += 1;
      const { attempt } = this;
      this.webSocket = undefined;
      this.connectionState = State.ING;
      this.startedAt = Date.now();
      let isOpen = false;
      let hasReceivedFrame = false;
      const opened = new Subject<typeof OPENED>();

      const frames = connectQuotations(this.wsUrl, {
        tickerInterval: this.webSocketConfig.tickerInterval,
        onOpen: (socket) => {
          isOpen = true;
          opened.next(OPENED);
          this.onOpen(socket);
        },
        onClose: (close) => {
          // Ignores the end of an earlier connection, which may be reported after the next one has
          // started.
          if (attempt === this.attempt) this.onClose(close);
        },
      }).pipe(
        tap(() => {
          hasReceivedFrame = true;
        }),
      );
      const alive = new Subject<QuotationFrame>();
      const requestResponse = () => {
        if (!isOpen) return true;
        // Resets the delay before the next connection attempt. Otherwise it would grow for a user
        // whose pairs have no price: the service sends them no frame that resets it.
        alive.next(ALIVE_FRAME);
        return this.resubscribeAll();
      };
      const watchedFrames = failWhenSilent(merge(opened, frames), requestResponse).pipe(
        // `OPENED` only restarts the timer for silence. It isn't a frame, so that a connection which
        // closes as soon as it has opened doesn't reset the delay before the next attempt.
        filter((frame) => frame !== OPENED),
      );
      return merge(alive, watchedFrames).pipe(
        tap({
          error: (failure) => {
            this.isDisconnected.next(true);
            if (hasReceivedFrame && failure === SILENT) this.webSocketConfig.onSilence?.();
          },
        }),
      );
    });
  }

  close(): void {
    this.subscription?.unsubscribe();
    this.subscription = undefined;
  }

  start(): void {
    this.close();
    this.subscription = requestWithRetry(() => this.getWebSocketSubject(), {
      name: 'ExchangeWebSocket',
      waitsFromStart: true,
    }).subscribe((frame) => {
      try {
        this.handleFrame(frame);
      } catch {
        // Ignores a frame that can't be read, so that it doesn't stop the others.
      }
    });
  }

  private onOpen(socket: OpenSocket): void {
    this.connectionState = State.DONE;
    this.isDisconnected.next(false);
    this.webSocket = socket;
    this.onInitStateDone(socket);
    logQuotation(`websocket opened ${Date.now()}`);
  }

  private onClose({ code, reason, message }: SocketClose): void {
    this.webSocket = undefined;
    this.connectionState = State.FAILED;
    logQuotation(
      `websocket close ${Date.now()} err: code:${code}, reason:${reason}, message:${message}`,
    );
  }

  private handleFrame(frame: QuotationFrame): void {
    switch (frame.channel) {
      case SubscribeEventType.ticker:
        this.tickerWebSocket.handleTickerData(frame.data);
        break;
      case SubscribeEventType.orderBook:
        this.orderBookWebSocket.handleOrderBookData(frame.data);
        break;
      case SubscribeEventType.trade:
        this.tradesWebSocket.handleTradeData(frame.data);
        break;
      case SubscribeEventType.currencyPrice:
        this.currencyWebSocket.handleCurrencyPriceData(frame.data);
        break;
      case SubscribeEventType.markPrice:
        this.markPriceWebSocket.handleMarkPriceData(frame.data);
        break;
      case SubscribeEventType.kline:
        this.klineWebSocket.handleKlineData(frame.data);
        break;
    }
  }
}
