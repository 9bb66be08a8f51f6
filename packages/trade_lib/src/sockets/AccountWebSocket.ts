import { concatMap, delay, forkJoin, from, map, type Observable, of, tap } from 'rxjs';
import { isRecordWith } from '../checks/fromOutside';
import { requestWithRetry } from '../http/requestWithRetry';
import type { OrderRecord } from '../orders/conversion/convertToExchangeOrder';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { firstText } from '../registry/firstText';
import { BaseWebSocket, type SocketConfig } from './BaseWebSocket';

interface AccountMessages {
  /** Manual orders on the operator's exchange. */
  quilmo_order: ExchangeOrder;
  /** Bots. */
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

/** The app makes its socket at the start, when it is not known yet whether there is a user. */
const loadConversion = () => import('../orders/convertOrderList');

/** The service tells of each step of a bot within a second; a push may come before the answer. */
const PUSH_DUE_MS = 5000;

/** Tells the signed-in user's screens what happens to their orders and bots. */
export class AccountWebSocket extends BaseWebSocket<AccountMessages, SocketConfig> {
  /** The token of the last attempt, until a connection has opened with it. */
  private untestedToken?: string;
  private renewedToken?: string;
  private exchange?: string;
  /** When the last frame came. */
  private lastFrameAt = 0;

  emitData<Type extends keyof AccountMessages>(type: Type, data: AccountMessages[Type]): void {
    this.emit(type, data);
  }

  /** Stays connected until `close`. Does nothing while a connection or its next attempt is on. */
  open(exchange?: string): void {
    if (this.subscription) return;
    this.exchange = exchange;
    // Frames that wait for their turn outlive the connection that brought them.
    this.subscription = requestWithRetry(() => this.connect(exchange), {
      name: 'AccountWebSocket',
      waitsFromStart: true,
    })
      .pipe(
        tap(() => {
          this.lastFrameAt = Date.now();
        }),
        concatMap((frame) => this.handleFrame(frame)),
      )
      .subscribe();
    this.subscription.add(
      getTradeDependencyInstance()
        .botChanges.pipe(delay(PUSH_DUE_MS))
        .subscribe(() => {
          if (Date.now() - this.lastFrameAt > 2 * PUSH_DUE_MS) this.reopen();
        }),
    );
  }

  /**
   * For whoever has reason to believe that the connection is dead. The service says nothing while
   * nothing happens, so its silence alone proves nothing.
   */
  reopen(): void {
    if (!this.subscription) return;
    this.close();
    this.open(this.exchange);
  }

  /** Nothing is replayed: orders of before come from the lists. */
  getExchangeOrderObservable(): Observable<ExchangeOrder> {
    return this.createDataObservable('quilmo_order');
  }

  getBotOrderObservable(): Observable<ExchangeOrder> {
    return this.createDataObservable('kv_order');
  }

  /**
   * Each new connection. What happened while there was none is never told, so whoever keeps a list
   * by the pushes has to ask for it again.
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
    this.emitData('opened', undefined);
  }

  /** Each attempt asks for the token anew: it may have been renewed meanwhile. */
  private connect(exchange: string | undefined): Observable<unknown> {
    this.log('open account websocket');
    this.startAttempt();
    const filter = exchange ? `&exchange=${exchange}` : '';
    // Nothing is pushed before it can be read: the service sends each order once.
    return forkJoin([this.takeToken(), loadConversion()]).pipe(
      concatMap(([token]) => {
        const { accountWebSocketHost } = getTradeDependencyInstance().getRunTimeHost();
        return this.createWebSocket(`${accountWebSocketHost}/user?tk=${token}${filter}`);
      }),
    );
  }

  /**
   * Platforms don't tell why a connection was refused. A token that opened none may have been ended
   * by the service, so another one takes its place; a renewed one isn't to blame.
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

  /** A record that can't be converted is skipped, as the service may send it on each connect. */
  private deliver(channel: OrderChannel, record: OrderRecord | null | undefined): Observable<void> {
    return from(loadConversion()).pipe(
      map(({ tryConvertOrder }) => {
        const order = tryConvertOrder(record);
        if (order) this.emitData(channel, order);
      }),
    );
  }
}
