import type { WebSocket } from 'ws';
import { isSignedIn } from './account/tokens';
import { userOfToken } from './account/users';
import type { SocketHost } from './core/hosts';
import type { Services } from './core/services';

/** Returns the frame for a push; `undefined` when the query of the connection leaves it out. */
type ToFrame = (channel: string, data: unknown, query: URLSearchParams) => unknown;

/** Registers a socket on which clients receive the pushes of their user until they sign out. */
export function userSocket(
  { sockets, state, pushes, everySecond }: Services,
  host: SocketHost,
  path: string,
  toFrame: ToFrame,
): void {
  const tokensBySocket = new Map<WebSocket, string>();

  /** Closes a socket whose user has signed out. An expired token doesn't close it. */
  const closeIfSignedOut = (socket: WebSocket, token: string): boolean => {
    if (isSignedIn(state, token)) return false;
    socket.close(1008, 'signed out');
    return true;
  };
  everySecond(() => {
    for (const [socket, token] of tokensBySocket) closeIfSignedOut(socket, token);
  });

  sockets.on(host, path, (query) => {
    const token = query.get('tk') ?? '';
    const user = userOfToken(state, token);
    return (socket) => {
      tokensBySocket.set(socket, token);
      const stop = pushes.listen(user.id, (channel, data) => {
        const frame = toFrame(channel, data, query);
        if (frame !== undefined && !closeIfSignedOut(socket, token)) {
          socket.send(JSON.stringify(frame));
        }
      });
      socket.on('close', () => {
        tokensBySocket.delete(socket);
        stop();
      });
    };
  });
}

export const accountSocket = (services: Services): void =>
  userSocket(services, 'accountWebSocketHost', '/user', (channel, data) => ({ channel, data }));
