import type { PrepareCreateOrder } from '@kestrelvane/quilmo_trade_ui';
import { of } from 'rxjs';

/** Allows every request for a new bot, without changes. */
export const CreateOrderPrepare: PrepareCreateOrder = () => of(true);
