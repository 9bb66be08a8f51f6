import type { Services } from '../core/services';
import { userSocket } from '../userSocket';
import { advanceBots } from './botContext';

export function botStream(services: Services): void {
  const { state, pushes, everySecond } = services;
  everySecond(() => advanceBots(state, pushes));

  userSocket(services, 'tradeOrders', '/orders', (query) => {
    const wantedExchange = query.get('exchange');
    return (channel, data) => {
      const { exchange } = data as { exchange?: string };
      const isWanted = !wantedExchange || exchange === wantedExchange;
      return channel === 'kv_order' && isWanted ? data : undefined;
    };
  });
}
