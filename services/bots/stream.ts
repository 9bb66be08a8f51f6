import { userOfToken } from '../account/users';
import type { Services } from '../core/services';
import { advanceBots } from './botContext';

/** Advances all bots every second, and pushes each change on a socket of its own. */
export function botStream({ sockets, state, pushes, everySecond }: Services): void {
  everySecond(() => advanceBots(state, pushes));

  sockets.on('tradeOrders', '/orders', (query) => {
    const user = userOfToken(state, query.get('tk') ?? '');
    const wanted = query.get('exchange');
    return (socket) => {
      const stop = pushes.listen(user.id, (channel, data) => {
        const isWanted = !wanted || (data as { exchange?: string }).exchange === wanted;
        if (channel === 'kv_order' && isWanted) socket.send(JSON.stringify(data));
      });
      socket.on('close', stop);
    };
  });
}
