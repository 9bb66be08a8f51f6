import { orderCreated } from '@kestrelvane/quilmo_trade_ui';
import { delay, merge } from 'rxjs';

/** Within this time, an exchange fills an order whose price has been reached already. */
const FILL_MS = 1000;

/**
 * Emits after the user has placed orders or created a bot, and again when such orders may have been
 * filled: they are no longer open then, and have changed the balance.
 */
export const ordersPlaced = merge(orderCreated.events, orderCreated.events.pipe(delay(FILL_MS)));
