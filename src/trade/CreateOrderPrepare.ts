import type { PrepareCreateOrder } from '@kestrelvane/quilmo_trade_ui';
import { of } from 'rxjs';

/**
 * The last step before a manual order is sent, in which a host app could change or stop it. This
 * app sends it unchanged. Bots have their own step in `BotCreatePage`.
 */
export const CreateOrderPrepare: PrepareCreateOrder = () => of(true);
