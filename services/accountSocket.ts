import { signedInUser } from './account/tokens';
import { refusalCode, refuse } from './core/reply';
import type { Services } from './core/services';

export function accountSocket({ sockets, state, pushes }: Services): void {
  const userOf = (query: URLSearchParams) =>
    signedInUser(state, query.get('tk') ?? '') ??
    refuse(refusalCode.signInExpired, 'tk holds no valid account token');

  sockets.on('accountWebSocketHost', '/user', (query) => {
    const user = userOf(query);
    return (socket) => {
      const stop = pushes.listen(user.id, (channel, data) =>
        socket.send(JSON.stringify({ channel, data })),
      );
      socket.on('close', stop);
    };
  });
}
