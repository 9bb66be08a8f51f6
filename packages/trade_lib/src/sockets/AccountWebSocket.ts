import {
  concatMap,
  filter,
  forkJoin,
  from,
  map,
  merge,
  mergeMap,
  type Observable,
  of,
  tap,
  timer,
} from 'rxjs';
import { isRecordWith, memberOf } from '../checks/fromOutside';
import { requestWithRetry } from '../http/requestWithRetry';
import type { OrderRecord } from '../orders/conversion/convertToExchangeOrder';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import { BaseWebSocket, type SocketConfig } from './BaseWebSocket';

interface AccountMessages {
  /** Changes of manual orders on the operator's exchange. */
  quilmo_order: ExchangeOrder;
  /** Changes of bots. */
  kv_order: ExchangeOrder;
  web_notice: unknown;
  opened: undefined;
}

type OrderChannel = 'quilmo_order' | 'kv_order';

interface OrderFrame {
  channel: OrderChannel;
  data?: OrderRecord | null;
}

const isOrderFrame = isRecordWith<OrderFrame>({
  channel: (channel) => channel === 'quilmo_order' || channel === 'kv_order',
  data: (data) => typeof data === 'object',
});

/**
 * Loads the code that converts orders. It isn't part of the app's first script, since only
 * signed-in users need it.
 */
const loadConversion = () => import('../orders/convertOrderList');

/**
 * When to look for the push about a change of a bot, in milliseconds after the change. The service
 * pushes each step of a bot within a second, sometimes before it answers the request. So a frame
 * about the bot that arrived up to `earlyMs` before the change counts, too. Some bots trade every
 * few seconds: the second check finds a connection that has died since such a trade.
 */
const PUSH_CHECKS = [
  { delayMs: 5000, earlyMs: 5000 },
  { delayMs: 10_000, earlyMs: 2000 },
];

/** Receives changes of the signed-in user's orders and bots. */
export class AccountWebSocket extends BaseWebSocket<AccountMessages, SocketConfig> {
  /**
   * The account token of the last attempt to connect; undefined once a connection has opened with
   * it.
   */
  private untestedToken?: string;
  /** The last token that has replaced another; undefined once a connection has opened with it. */
  private renewedToken?: string;
  private exchange?: string;
  /** When the last frame about each bot arrived, in milliseconds since 1970, by the bot's id. */
  private readonly lastFrameAt = new Map<unknown, number>();

  emitData<Type extends keyof AccountMessages>(type: Type, data: AccountMessages[Type]): void {
    this.emit(type, data);
  }

  /**
   * Stays connected until `close`. Does nothing when the socket is already open or reconnecting.
   */
  open(exchange?: string): void {
    if (this.subscription) return;
    this.exchange = exchange;
    // Convert the frames outside `requestWithRetry`: those that are still waiting are then kept
    // when their connection ends.
    this.subscription = requestWithRetry(() => this.connect(exchange), {
      name: 'AccountWebSocket',
      waitsFromStart: true,
    })
      .pipe(
        tap((frame) => {
          const botId = memberOf(memberOf(frame, 'data'), 'kv_order_id');
          if (botId) this.lastFrameAt.set(botId, Date.now());
        }),
        concatMap((frame) => this.handleFrame(frame)),
      )
      .subscribe();
    this.subscription.add(
      getTradeDependencyInstance()
        .botChanges.pipe(mergeMap((botId) => this.findMissingPush(botId)))
        // Also ends the other check: a stopped bot sends nothing more on the new connection.
        .subscribe(() => this.reopen()),
    );
  }

  /** Emits if a change of a bot, which has just been made, isn't pushed in time. */
  private findMissingPush(botId: string): Observable<unknown> {
    const changedAt = Date.now();
    return merge(
      ...PUSH_CHECKS.map(({ delayMs, earlyMs }) =>
        timer(delayMs).pipe(filter(() => (this.lastFrameAt.get(botId) ?? 0) < changedAt - earlyMs)),
      ),
    );
  }

  /**
   * Replaces a connection that is probably dead. Silence alone is no sign of that: the service
   * sends nothing while nothing happens.
   */
  reopen(): void {
    if (!this.subscription) return;
    this.close();
    this.open(this.exchange);
  }

  /**
   * Emits manual orders when they change. Orders that existed before must be loaded by a request.
   */
  getExchangeOrderObservable(): Observable<ExchangeOrder> {
    return this.createDataObservable('quilmo_order');
  }

  getBotOrderObservable(): Observable<ExchangeOrder> {
    return this.createDataObservable('kv_order');
  }

  /**
   * Emits at each new connection. Changes during an interruption are never sent, so lists that are
   * updated by pushes must be loaded again.
   */
  getOpenObservable(): Observable<undefined> {
    return this.createDataObservable('opened');
  }

  getAnnouncementObservable(): Observable<unknown> {
    return this.createDataObservable('web_notice');
  }

  handleExchangeOrder(record: OrderRecord | null | undefined): Observable<void> {
    return this.deliver('quilmo_order', record);
  }

  handleKvOrder(record: OrderRecord | null | undefined): Observable<void> {
    return this.deliver('kv_order', record);
  }

  handleAnnouncement(notice: unknown): void {
    this.emitData('web_notice', notice);
  }

  protected override onOpen(): void {
    this.untestedToken = undefined;
    this.renewedToken = undefined;
    this.emitData('opened', undefined);
  }

  /** Gets the token for each attempt, since it may have been renewed meanwhile. */
  private connect(exchange: string | undefined): Observable<unknown> {
    this.log('open account websocket');
    this.startAttempt();
    const filter = exchange ? `&exchange=${exchange}` : '';
    // Connects only after the conversion is loaded, because the service sends each order once.
    return forkJoin([this.takeToken(), loadConversion()]).pipe(
      concatMap(([token]) => {
        const { accountWebSocketHost } = getTradeDependencyInstance().getRunTimeHost();
        return this.createWebSocket(`${accountWebSocketHost}/user?tk=${token}${filter}`);
      }),
    );
  }

  /**
   * Platforms don't report why a connection was refused. The service may have invalidated the
   * token, so a token that never opened a connection is renewed once.
   */
  private takeToken(): Observable<string> {
    const rejectedToken = this.untestedToken === this.renewedToken ? undefined : this.untestedToken;
    return firstText(getTradeDependencyInstance().requireAccessToken(rejectedToken)).pipe(
      tap((token) => {
        if (rejectedToken) this.renewedToken = token;
        this.untestedToken = token;
      }),
    );
  }

  private handleFrame(frame: unknown): Observable<void> {
    if (!isOrderFrame(frame)) return of(undefined);
    return frame.channel === 'kv_order'
      ? this.handleKvOrder(frame.data)
      : this.handleExchangeOrder(frame.data);
  }

  /**
   * Emits an order that the service has pushed. Skips one that can't be converted instead of
   * failing, since the service may send it again at each connection.
   */
  private deliver(channel: OrderChannel, record: OrderRecord | null | undefined): Observable<void> {
    return from(loadConversion()).pipe(
      map(({ tryConvertOrder }) => {
        const order = tryConvertOrder(record);
        if (order) this.emitData(channel, order);
      }),
    );
  }
}
