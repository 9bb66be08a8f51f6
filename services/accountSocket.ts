/*
 * Pushes account events to the sockets of signed-in users. Opening needs a valid access token;
 * after that, the token only has to remain stored.
 */
import type { WebSocket } from 'ws';
import { isSignedIn, signedInUser } from './account/tokens';
import { refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';

export function accountSocket({ sockets, state, pushes, everySecond }: Services): void {
  const tokensBySocket = new Map<WebSocket, string>();

  /** Closes a socket whose user has signed out. An expired token doesn't close it. */
  const closeIfSignedOut = (socket: WebSocket, token: string): boolean => {
    if (isSignedIn(state, token)) return false;
    socket.close(1008, 'signed out');
    return true;
  };
  // Finds sockets that get no pushes, which would otherwise stay open after signing out.
  everySecond(() => {
    for (const [socket, token] of tokensBySocket) closeIfSignedOut(socket, token);
  });

  sockets.on('accountWebSocketHost', '/user', (query) => {
    const token = query.get('tk') ?? '';
    const user =
      signedInUser(state, token) ??
      refuse(refusalCode.signInExpired, 'tk holds no valid account token');
    return (socket) => {
      tokensBySocket.set(socket, token);
      const stop = pushes.listen(user.id, (channel, data) => {
        // Checked before each push too, so that nothing is sent between signing out and the next
        // tick.
        if (!closeIfSignedOut(socket, token)) socket.send(JSON.stringify({ channel, data }));
      });
      // Without this, the map and the listener would outlive the socket.
      socket.on('close', () => {
        tokensBySocket.delete(socket);
        stop();
      });
    };
  });
}
