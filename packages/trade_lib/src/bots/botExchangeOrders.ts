import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotAdapterContext } from './BotAdapterContext';

export const queryAIPOrTWAPCustomOrdersOnce: (
  api: BotAdapterContext,
  orderId: string,
  pageNo?: number,
  pageSize?: number,
) => Observable<ExchangeOrder[]> = notWritten;
export const queryBotExchangeCloseOrderList: (
  api: BotAdapterContext,
  orderId: string,
  orderType: string,
  tag?: string,
) => Observable<ExchangeOrder[]> = notWritten;
