import {
  closeText,
  connectWebSocket,
  getTradeDependencyInstance,
  LogLevel,
  State,
} from '@kestrelvane/trade_lib';
import { type Observable, Subject, share, takeUntil } from 'rxjs';

interface BalanceSocketConfig {
  /** The id of an exchange. When set, the server sends only changes at this exchange. */
  exchange?: string;
}

/** A websocket that all subscribers share: the first one opens it, and the last one closes it. */
export abstract class BaseWebSocket<Push> {
  wsUrl = '';
  connectionState: State = State.UNKNOWN;
  private socket?: Observable<unknown>;
  private pushes?: Observable<Push>;
  private readonly closed = new Subject<void>();

  constructor(readonly webSocketConfig: BalanceSocketConfig) {}

  protected abstract getDataObservableImpl(): Observable<Push>;
  protected abstract reportState(): void;

  getWebSocketSubject(url: string): Observable<unknown> {
    if (this.socket && url === this.wsUrl) return this.socket;
    this.wsUrl = url;
    this.socket = connectWebSocket(url, {
      onOpen: () => {
        this.connectionState = State.DONE;
        this.reportState();
      },
      onClose: (close) => {
        this.connectionState = State.FAILED;
        // Logs the address without its query, which contains the account token.
        const text = `${url.replace(/\?.*/, '')} closed: ${closeText(close)}`;
        getTradeDependencyInstance().log(LogLevel.LEVEL_INFO, 'balance', text);
      },
    });
    return this.socket;
  }

  getMulticastSubject(): Observable<Push> {
    this.pushes ??= this.getDataObservableImpl().pipe(takeUntil(this.closed), share());
    return this.pushes;
  }

  /** Closes the connection and completes all streams. The next subscriber connects again. */
  closeAndClean(): void {
    this.closed.next();
  }
}
