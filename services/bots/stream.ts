/*
 * Advances the bots once a second and filters order pushes for sockets by the exchange in their
 * query.
 */
import { matchesFilter } from '../core/matchesFilter';
import type { Services } from '../core/services';
import { userSocket } from '../userSocket';
import { advanceBots } from './botContext';

export function botStream(services: Services): void {
  const { state, pushes, everySecond } = services;
  everySecond(() => advanceBots(state, pushes));

  userSocket(services, 'tradeOrders', '/orders', (channel, data, query) => {
    const { exchange } = data as { exchange?: string };
    const isWanted = channel === 'kv_order' && matchesFilter(query.get('exchange'), exchange);
    // A push on another channel or for an unwanted exchange yields undefined instead of data.
    return isWanted ? data : undefined;
  });
}
