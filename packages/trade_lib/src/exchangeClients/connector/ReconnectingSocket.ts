interface SocketListeners {
  onOpen(): void;
  onMessage(data: unknown): void;
  onError(error: unknown): void;
  onClose(close: { code?: number; reason?: string }): void;
}

const CONNECTION_TIMEOUT_MS = 10_000;
const MAX_RETRIES = 10;
const MAX_PAUSE_SECONDS = 10;
/**
 * A connection that lasted this long counts as stable: the pauses between attempts to reconnect
 * then start again from the shortest.
 */
const STABLE_AFTER_MS = 5000;

export const ReadyState = { connecting: 0, open: 1, closing: 2, closed: 3 } as const;

/**
 * A websocket that reconnects when the connection is lost: immediately the first time, then after
 * growing pauses, and no longer after ten failures in a row. Listeners receive the events of every
 * connection.
 */
export class ReconnectingSocket {
  private socket?: WebSocket;
  private timer?: ReturnType<typeof setTimeout>;
  private openedAt = 0;
  private failures = 0;
  private requestedReconnects = 0;
  private isClosed = false;
  private receivesBytes = false;

  constructor(
    private readonly url: string,
    private readonly listeners: SocketListeners,
  ) {
    this.connect();
  }

  get readyState(): number {
    if (this.socket) return this.socket.readyState;
    return this.timer ? ReadyState.connecting : ReadyState.closed;
  }

  /** Delivers binary frames as `ArrayBuffer`, on this connection and on all later ones. */
  receiveBytes(): void {
    this.receivesBytes = true;
    if (this.socket) this.socket.binaryType = 'arraybuffer';
  }

  /** Sends a text. The text is lost when the connection isn't open: wait for `onOpen`. */
  send(text: string): void {
    if (this.socket?.readyState === ReadyState.open) this.socket.send(text);
  }

  /**
   * Replaces an open connection, for example after the exchange has rejected the subscription.
   * Listeners receive no `onClose`, only the next `onOpen`.
   */
  reconnect(): void {
    if (this.isClosed) return;
    this.resetCountsIfStable();
    this.disconnect();
    this.requestedReconnects += 1;
    this.connectAfter(this.requestedReconnects);
  }

  /** Closes the socket permanently. Listeners still receive `onClose`. */
  close(): void {
    if (this.isClosed) return;
    this.isClosed = true;
    this.stopTimer();
    const { socket } = this;
    if (socket && socket.readyState < ReadyState.closing) {
      // Ignore errors from now on: closing a socket that hasn't opened yet would report one.
      socket.onerror = () => {};
      socket.close();
    } else if (!socket) {
      setTimeout(() => this.listeners.onClose({}), 0);
    }
  }

  private stopTimer(): void {
    clearTimeout(this.timer);
    this.timer = undefined;
  }

  /** Closes the connection without calling the listeners. */
  private disconnect(): void {
    this.stopTimer();
    const { socket } = this;
    this.socket = undefined;
    if (!socket) return;
    socket.onopen = null;
    socket.onmessage = null;
    socket.onerror = () => {};
    socket.onclose = null;
    socket.close();
  }

  private resetCountsIfStable(): void {
    const hasWorked = this.openedAt > 0 && Date.now() - this.openedAt >= STABLE_AFTER_MS;
    this.openedAt = 0;
    if (!hasWorked) return;
    this.failures = 0;
    this.requestedReconnects = 0;
  }

  private connectAfter(seconds: number): void {
    this.timer = setTimeout(() => this.connect(), Math.min(seconds, MAX_PAUSE_SECONDS) * 1000);
  }

  private connect(): void {
    const socket = new WebSocket(this.url);
    this.socket = socket;
    if (this.receivesBytes) socket.binaryType = 'arraybuffer';
    this.timer = setTimeout(() => {
      this.listeners.onError(new Error('connection timed out'));
      this.disconnect();
      this.handleClose({ reason: 'connection timed out' });
    }, CONNECTION_TIMEOUT_MS);
    socket.onopen = () => {
      this.stopTimer();
      this.openedAt = Date.now();
      this.listeners.onOpen();
    };
    socket.onmessage = ({ data }: { data?: unknown }) => this.listeners.onMessage(data);
    socket.onerror = (error: unknown) => this.listeners.onError(error);
    socket.onclose = (close: { code?: number; reason?: string }) => this.handleClose(close);
  }

  private handleClose(close: { code?: number; reason?: string }): void {
    this.stopTimer();
    this.socket = undefined;
    this.resetCountsIfStable();
    if (!this.isClosed && this.failures < MAX_RETRIES) {
      this.connectAfter(this.failures);
      this.failures += 1;
    }
    this.listeners.onClose(close);
  }
}
