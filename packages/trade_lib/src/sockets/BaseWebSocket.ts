import { filter, map, Observable, Subject, type Subscriber, type Subscription } from 'rxjs';
import { LogLevel } from '../enums/hostEnums';
import { State } from '../enums/State';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import {
  closeText,
  connectWebSocket,
  LOG_TAG,
  type OpenSocket,
  type SocketClose,
} from './connectWebSocket';

export interface SocketConfig {
  stateCallback?(state: State, message: string): void;
}

/**
 * Base of the websockets that connect again whenever the connection breaks. Knows the state and the
 * statistics of the connection. `Messages` maps each channel to its data. Times are in milliseconds
 * since 1970, and 0 before the event.
 */
export abstract class BaseWebSocket<Messages extends object, Config extends SocketConfig> {
  readonly subject = new Subject<{ type: keyof Messages; data: Messages[keyof Messages] }>();
  connectionState: State = State.UNKNOWN;
  errorMsg = '';
  firstConnectTime = 0;
  firstOpenTime = 0;
  lastCloseTime = 0;
  /** The number of attempts to connect, including failed ones. */
  connectCount = 0;
  wsUrl = '';
  protected subscription?: Subscription;
  protected webSocket?: OpenSocket;

  constructor(protected readonly config: Config) {}

  protected readonly openObserver = (socket: OpenSocket): void => {
    this.log(`${this.address} open success`);
    this.webSocket = socket;
    this.onOpen();
    this.connectionState = State.DONE;
    this.errorMsg = '';
    this.firstOpenTime ||= Date.now();
    this.reportState();
  };

  protected readonly closeObserver = (close: SocketClose): void => {
    this.connectionState = State.FAILED;
    this.errorMsg = closeText(close);
    this.lastCloseTime = Date.now();
    this.webSocket = undefined;
    this.log(`${this.address} closed: ${this.errorMsg}`);
    this.reportState();
  };

  /**
   * Counts an attempt to connect, and marks the socket as connecting. Subclasses must call this at
   * the start of each attempt.
   */
  protected startAttempt(): void {
    this.connectCount += 1;
    this.connectionState = State.ING;
    this.firstConnectTime ||= Date.now();
  }

  /** Connects when subscribed, and emits the frames. */
  protected createWebSocket(url: string): Observable<unknown> {
    const attempt = this.connectCount;
    this.wsUrl = url;
    return connectWebSocket(url, {
      onOpen: this.openObserver,
      onClose: (close) => {
        // The close event of an old connection may arrive when the next one is already opening.
        if (attempt === this.connectCount) this.closeObserver(close);
      },
    });
  }

  protected emit<Type extends keyof Messages>(type: Type, data: Messages[Type]): void {
    this.subject.next({ type, data });
  }

  /** Emits the new data of a channel. `start` may emit earlier data first. */
  createDataObservable<Type extends keyof Messages>(
    type: Type,
    start?: (subscriber: Subscriber<Messages[Type]>) => void,
  ): Observable<Messages[Type]> {
    return new Observable((subscriber) => {
      start?.(subscriber);
      return this.subject
        .pipe(
          filter(
            (message): message is { type: Type; data: Messages[Type] } => message.type === type,
          ),
          map(({ data }) => data),
        )
        .subscribe(subscriber);
    });
  }

  /** Called at each new connection. Subclasses send their first frames here. */
  protected onOpen(): void {}

  /** Closes the connection, and cancels a planned attempt to reconnect. */
  close(): void {
    if (!this.subscription) return;
    this.log(`close websocket: ${this.address}`);
    this.subscription.unsubscribe();
    this.subscription = undefined;
    this.webSocket = undefined;
  }

  reportState(): void {
    this.config.stateCallback?.(this.connectionState, this.getBaseStateMessage());
  }

  getBaseStateMessage(): string {
    const { firstConnectTime, firstOpenTime, lastCloseTime, connectCount, errorMsg } = this;
    const cost = firstOpenTime > 0 ? ` connect cost: ${firstOpenTime - firstConnectTime}` : '';
    return `firstConnectTime: ${firstConnectTime} firstOpenTime: ${firstOpenTime}${cost} lastCloseTime: ${lastCloseTime} connectCount: ${connectCount} error: ${errorMsg}`;
  }

  protected log(text: string): void {
    getTradeDependencyInstance().log(LogLevel.LEVEL_INFO, LOG_TAG, text);
  }

  /** The URL for the log, without its query, which may contain the account token. */
  private get address(): string {
    return this.wsUrl.replace(/\?.*/, '');
  }
}
