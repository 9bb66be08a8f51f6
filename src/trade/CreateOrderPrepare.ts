import type { PrepareCreateOrder } from '@kestrelvane/quilmo_trade_ui';
import { of } from 'rxjs';

/** Allows every request without changes. */
export const CreateOrderPrepare: PrepareCreateOrder = () => of(true);
