/*
 * Adds live prices and order books over reconnecting WebSockets to a library class, and leaves a
 * place for order streams. Opening a stream closes the previous socket of its kind, creates a
 * `Subject` and feeds it with each frame that the exchange's settings or the class's parser can
 * read. A subclass supplies `_webSocketConfig` and, where needed, its own parsers. The flag
 * `_stop` is shared by the sockets of all kinds: `close` sets it, and opening a price or book
 * stream clears it.
 */
import { type Observable, Subject } from 'rxjs';
import type { OrderBook } from '../../market/marketRecords';
import type { Pair } from '../../pairs/exchangeSymbols';
import { Console } from '../Console';
import type { StreamTicker } from '../ExchangeClient';
import type { LibraryClass } from './library';
import { ReadyState, ReconnectingSocket } from './ReconnectingSocket';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

const TAG = 'ConnectorWithWebSocket';

/**
 * How to open and read a stream of one exchange. `base` and `quote` may be in upper or lower case.
 */
export interface StreamConfig<Value> {
  /**
   * Called once per stream. The socket keeps this address when it reconnects.
   */
  connectUrl(base: string, quote: string): string;
  /**
   * Runs once, right after the socket has been created and stored, and before the caller receives
   * the stream.
   */
  fixOptionWhenWebSocketCreated?(): void;
  /** Called for every new connection: subscribes, and starts the pings. */
  operationAfterConnected?(base: string, quote: string, socket: ReconnectingSocket): void;
  /**
   * Replaces the class's parser completely: it must emit on `stream` itself. If it throws, the
   * frame is logged and skipped.
   */
  onWebSocketResponse?(base: string, quote: string, data: unknown, stream: Subject<Value>): void;
  /**
   * Also runs before a stream opens, even the first one, so it must cope with having nothing to
   * clean up.
   */
  operationWhenClosed?(): void;
}

interface WebSocketConfig {
  ticker?: StreamConfig<StreamTicker>;
  depth?: StreamConfig<OrderBook>;
}

/**
 * The names complete the field names `_wsDepth`, `_wsTicker` and `_wsOrder`, which `openSocket`
 * assigns.
 */
type Kind = 'Depth' | 'Ticker' | 'Order';

interface SocketHandlers<Value> {
  /**
   * Emits the received values. Ends when the first connection closes, although the socket then
   * reconnects.
   */
  stream: Subject<Value>;
  onOpen(socket: ReconnectingSocket): void;
  onMessage(data: unknown): void;
  log?(event: string): void;
}

/**
 * A level of an order book as exchanges send it: the price and the quantity, as texts or numbers,
 * and sometimes more values.
 */
export type WireLevel = readonly [price: unknown, quantity: unknown, ...more: unknown[]];

/**
 * Further values of a level are dropped: ["120", "1", "7"] becomes price 120 and quantity 1. A
 * missing side gives an empty list, and a text that isn't a number gives NaN.
 */
export const readLevels = (levels: readonly WireLevel[] | null | undefined) =>
  (levels ?? []).map(([price, quantity]) => ({
    price: Number(price),
    quantity: Number(quantity),
  }));

/** Adds live streams to a class of the library. Each kind of stream has one socket of its own. */
export function transfer2ConnectorWebSocket(Library: LibraryClass) {
  return class ConnectorWithWebSocket extends transfer2ConnectorClass(Library) {
    _wsDepth?: ReconnectingSocket;
    _wsTicker?: ReconnectingSocket;
    _wsOrder?: ReconnectingSocket;
    _webSocketConfig?: WebSocketConfig;
    /** True after `close`: the events of all sockets are then ignored. */
    _stop = false;

    close(): void {
      // Must come before the sockets close. Their close events then find the flag set and don't
      // complete the streams.
      this._stop = true;
      this._webSocketDepthClose();
      this._webSocketTickerClose();
      this._webSocketOrderClose();
    }
    _webSocketDepthClose(): void {
      this._wsDepth?.close();
      this._webSocketConfig?.depth?.operationWhenClosed?.();
    }
    _webSocketTickerClose(): void {
      this._wsTicker?.close();
      this._webSocketConfig?.ticker?.operationWhenClosed?.();
    }
    _webSocketOrderClose(): void {
      this._wsOrder?.close();
    }

    getDepthWebSocketState = (): number => this._wsDepth?.readyState ?? ReadyState.closed;
    getOrderWebSocketState = (): number => this._wsOrder?.readyState ?? ReadyState.closed;
    getTickerWebSocketState = (): number => this._wsTicker?.readyState ?? ReadyState.closed;

    webSocketDepth(base: string, quote: string): Observable<OrderBook> {
      const config = this._webSocketConfig?.depth;
      if (!config) throw 'cannot find depth websocket config';
      // Cleared before the old socket closes, so that its close event completes the old stream and
      // tells its subscriber that it was replaced.
      this._stop = false;
      this._webSocketDepthClose();
      return this.openStream('Depth', config, { base, quote }, (data) =>
        this.parseDepth(base, quote, String(data)),
      );
    }

    /**
     * A subclass with order streams overrides this method and can use `openSocket` with the kind
     * "Order".
     */
    webSocketOrder(_base: string, _quote: string): Observable<unknown> | undefined {
      return undefined;
    }

    webSocketTicker(base: string, quote: string): Observable<StreamTicker> {
      const config = this._webSocketConfig?.ticker;
      if (!config) throw 'cannot find ticker websocket config';
      this._stop = false;
      this._webSocketTickerClose();
      return this.openStream('Ticker', config, { base, quote }, (data) =>
        this._parseTicker(base, quote, String(data)),
      );
    }

    /**
     * Expects `bids` and `asks` at the top level of the frame. An object without them gives a book
     * with two empty sides, not `undefined`, so exchanges with other frames need their own parser.
     */
    parseDepth(base: string, quote: string, text: string): OrderBook {
      const { bids, asks } = JSON.parse(text);
      return { base, quote, bids: readLevels(bids), asks: readLevels(asks) };
    }

    /**
     * `undefined` means that the frame holds no price, and `openStream` then emits nothing.
     */
    _parseTicker(_base: string, _quote: string, _text: string): StreamTicker | undefined {
      return undefined;
    }

    openSocket<Value>(
      kind: Kind,
      url: string,
      { stream, onOpen, onMessage, log = () => {} }: SocketHandlers<Value>,
    ): ReconnectingSocket {
      const socket = new ReconnectingSocket(url, {
        onOpen: () => {
          log('open()');
          try {
            onOpen(socket);
          } catch (failure) {
            // An error ends the `Subject` for good, so a failed subscription reaches the
            // subscriber instead of leaving a silent stream.
            stream.error(failure);
          }
        },
        onMessage: (data) => {
          if (this._stop) return;
          try {
            onMessage(data);
          } catch (failure) {
            // The stream goes on after an unreadable frame: the next one may be readable.
            log(`unreadable frame ::: ${failure}`);
          }
        },
        onError: (error) => {
          log(`error() ::: ${error}`);
          if (!this._stop) stream.error(error);
        },
        onClose: ({ code, reason }) => {
          log(`close() ::: code(${code}), reason(${reason})`);
          // The socket may reconnect, but a completed `Subject` ignores later values. A caller who
          // wants more must open a new stream.
          if (!this._stop) stream.complete();
        },
      });
      // Overwrites the reference to the previous socket, which must therefore be closed
      // beforehand.
      this[`_ws${kind}`] = socket;
      return socket;
    }

    openStream<Value>(
      kind: 'Depth' | 'Ticker',
      config: StreamConfig<Value>,
      { base, quote }: Pair,
      parse: (data: unknown) => Value | undefined,
    ): Observable<Value> {
      // A `Subject` doesn't replay, so callers should subscribe as soon as they get the stream.
      const stream = new Subject<Value>();
      this.openSocket(kind, config.connectUrl(base, quote), {
        stream,
        onOpen: (socket) => config.operationAfterConnected?.(base, quote, socket),
        onMessage: (data) => {
          if (config.onWebSocketResponse) {
            config.onWebSocketResponse(base, quote, data, stream);
            return;
          }
          const value = parse(data);
          if (value) stream.next(value);
        },
        log: (event) => Console.tag(TAG, `WS-${kind}: ${event}`),
      });
      config.fixOptionWhenWebSocketCreated?.();
      return stream.asObservable();
    }
  };
}
