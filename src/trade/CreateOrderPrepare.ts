import type { PrepareCreateOrder } from '@kestrelvane/quilmo_trade_ui';
import { of } from 'rxjs';

/** Lets every request pass as it is. */
export const CreateOrderPrepare: PrepareCreateOrder = () => of(true);
