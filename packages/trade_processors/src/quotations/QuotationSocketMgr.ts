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
 * A new subscription brings the next attempt to connect forward, to this long after the last one.
 */
const MIN_PAUSE_MS = 1000;

/**
 * Empty frames that mark events of a connection: that it has opened, and that it was asked for
 * everything.
 */
const OPENED: QuotationFrame = { channel: SubscribeEventType.ticker, data: [] };
const NO_NEWS: QuotationFrame = { channel: SubscribeEventType.ticker, data: [] };

/** The app's one connection to the quotation service, which all screens share. */
export class QuotationSocketMgr {
  static readonly TAG = TAG;

  wsUrl = '';
  connectionState: State = State.UNKNOWN;
  /**
   * From a failure until the service can be reached again: the prices that are held grow old. Its
   * first data are no measure, since pairs without a price bring none.
   */
  readonly isDisconnected = new BehaviorSubject(false);
  /** Queued while no socket is open. */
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

  /** The host services must be there: they name the address. */
  constructor(readonly webSocketConfig: QuotationConfig) {
    this.getWebSocketSubject();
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
    if (isWaiting && Date.now() - this.startedAt > MIN_PAUSE_MS) this.start();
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
      // A connection that ended meanwhile says nothing of the network that there is now.
      this.isDisconnected.next(false);
      this.start();
      logQuotation(`application resume ${Date.now()}`);
    }
  }

  /**
   * A new connection has no subscriptions: it gets what was queued meanwhile, then the whole list.
   */
  onInitStateDone(socket: OpenSocket): void {
    for (const [channel, list] of this.actionSequence.splice(0)) {
      this.sendFrame(socket, channel, list);
    }
    this.resubscribeAll();
  }

  /** Returns whether there are any subscriptions: then the service has to answer. */
  private resubscribeAll(): boolean {
    const channels = [
      this.markPriceWebSocket,
      this.tickerWebSocket,
      this.tradesWebSocket,
      this.orderBookWebSocket,
      this.klineWebSocket,
    ];
    return channels.filter((channel) => channel.reconnectWhenWsOpen()).length > 0;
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
      const opened = new Subject<QuotationFrame>();

      const frames = connectQuotations(this.wsUrl, {
        tickerInterval: this.webSocketConfig.tickerInterval,
        onOpen: (socket) => {
          isOpen = true;
          opened.next(OPENED);
          this.onOpen(socket);
        },
        onClose: (close) => {
          // The end of a former connection may be told when the next one is under way.
          if (attempt === this.attempt) this.onClose(close);
        },
      }).pipe(
        tap(() => {
          hasReceivedFrame = true;
        }),
      );
      const stands = new Subject<QuotationFrame>();
      const ask = () => {
        if (!isOpen) return true;
        // Whoever wants only pairs without a price gets no answer, and is no reason to wait longer.
        stands.next(NO_NEWS);
        return this.resubscribeAll();
      };
      const watched = failWhenSilent(merge(opened, frames), ask).pipe(
        // Only a connection that has brought data resets the pause before the next attempt.
        filter((frame) => frame !== OPENED),
      );
      return merge(stands, watched).pipe(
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
        // One frame that can't be read must not stop the others.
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
