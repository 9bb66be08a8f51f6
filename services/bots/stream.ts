import { userOfToken } from '../account/users';
import type { Services } from '../core/services';
import { advanceBots } from './botContext';

export function botStream({ sockets, state, pushes, everySecond }: Services): void {
  everySecond(() => advanceBots(state, pushes));

  sockets.on('tradeOrders', '/orders', (query) => {
    const user = userOfToken(state, query.get('tk') ?? '');
    const wantedExchange = query.get('exchange');
    return (socket) => {
      const unsubscribe = pushes.listen(user.id, (channel, data) => {
        const { exchange } = data as { exchange?: string };
        const isWanted = !wantedExchange || exchange === wantedExchange;
        if (channel === 'kv_order' && isWanted) socket.send(JSON.stringify(data));
      });
      socket.on('close', unsubscribe);
    };
  });
}
