import type { PrepareCreateOrder } from '@kestrelvane/quilmo_trade_ui';
import { of } from 'rxjs';

/**
 * Called before each request for a new bot, which a host app may change or stop. This app sends all
 * of them unchanged.
 */
export const CreateOrderPrepare: PrepareCreateOrder = () => of(true);
