import { Observable } from 'rxjs';
import { LogLevel } from '../enums/hostEnums';
import { getTradeDependencyInstance } from '../registry/DataRetriver';

/** What a platform tells about the end of a connection: each fills in other fields. */
export interface SocketClose {
  code?: number;
  reason?: string;
  message?: string;
}

/** As much of an open socket as its users need. */
export interface OpenSocket {
  send(text: string): void;
}

export interface SocketObservers {
  onOpen?(socket: OpenSocket): void;
  /** Every close is told, also one that the app has asked for. */
  onClose?(close: SocketClose): void;
}

export const LOG_TAG = 'WebSocket';

export const closeText = ({ code, reason, message }: SocketClose) =>
  `code:${code ?? ''}, reason:${reason ?? ''}, message:${message ?? ''}`;

/** The frame's JSON; absent when it is empty or can't be read. */
export function jsonDeserializer({ data }: { data?: unknown }): unknown {
  if (!data) return undefined;
  try {
    return JSON.parse(String(data));
  } catch (error) {
    getTradeDependencyInstance().log(LogLevel.LEVEL_ERROR, LOG_TAG, `unreadable frame: ${error}`);
    return undefined;
  }
}

/** A slow network needs its time to connect, but a lost one would be waited for by the minute. */
const CONNECT_TIMEOUT_MS = 8000;

/**
 * Connects when it is subscribed, and delivers each frame. Whoever ends the connection but the
 * subscriber itself makes the stream fail, however cleanly it was closed: otherwise nobody would
 * connect again.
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
    // A close follows and says more.
    socket.onerror = () => {};
    socket.onclose = end;
    return () => {
      clearTimeout(opening);
      socket.close();
    };
  });
}

/** The frames of a new connection; `firstFrame` goes out as soon as it is open. */
export function getWebSocketObservable(url: string, firstFrame?: unknown): Observable<unknown> {
  return connectWebSocket(url, {
    onOpen: (socket) => {
      if (firstFrame !== undefined) socket.send(JSON.stringify(firstFrame));
    },
  });
}
