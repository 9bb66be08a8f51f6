import { Observable } from 'rxjs';
import { LogLevel } from '../enums/hostEnums';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

/** The close event of a connection. Each platform fills in other fields. */
export interface SocketClose {
  code?: number;
  reason?: string;
  message?: string;
}

export interface OpenSocket {
  send(text: string): void;
}

export interface SocketObservers {
  onOpen?(socket: OpenSocket): void;
  /** Called at every close, even if the app itself closed the connection. */
  onClose?(close: SocketClose): void;
}

export const LOG_TAG = 'WebSocket';

export const closeText = ({ code, reason, message }: SocketClose) =>
  `code:${code ?? ''}, reason:${reason ?? ''}, message:${message ?? ''}`;

/** Parses the JSON of a frame; undefined when the frame is empty or invalid. */
export function jsonDeserializer({ data }: { data?: unknown }): unknown {
  if (!data) return undefined;
  try {
    return JSON.parse(String(data));
  } catch (error) {
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, LOG_TAG, `unreadable frame: ${error}`);
    return undefined;
  }
}

/**
 * How long connecting may take, also on slow networks. Without this limit, a lost network would
 * block for minutes.
 */
const CONNECT_TIMEOUT_MS = 8000;

/**
 * Connects when subscribed, and emits each frame. The stream never completes: when the connection
 * ends, however cleanly, it fails, so that callers reconnect.
 */
export function connectWebSocket(
  url: string,
  { onOpen, onClose }: SocketObservers = {},
): Observable<unknown> {
  return new Observable((subscriber) => {
    const socket = new WebSocket(url);
    const end = (close: SocketClose) => {
      clearTimeout(opening);
      socket.onclose = null;
      onClose?.(close);
      subscriber.error(closeText(close));
    };
    const opening = setTimeout(() => end({ message: 'no answer' }), CONNECT_TIMEOUT_MS);
    socket.onopen = () => {
      clearTimeout(opening);
      if (!subscriber.closed) onOpen?.(socket);
    };
    socket.onmessage = (event: { data?: unknown }) => subscriber.next(jsonDeserializer(event));
    // Ignore the error event: a close event with more details follows.
    socket.onerror = () => {};
    socket.onclose = end;
    return () => {
      clearTimeout(opening);
      socket.close();
    };
  });
}

/** Connects when subscribed, sends `firstFrame`, and emits the received frames. */
export function getWebSocketObservable(url: string, firstFrame?: unknown): Observable<unknown> {
  return connectWebSocket(url, {
    onOpen: (socket) => {
      if (firstFrame !== undefined) socket.send(JSON.stringify(firstFrame));
    },
  });
}
