import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { BotAdapterContext } from './BotAdapterContext';

export const interruptFsaAdjustPosition: (
  api: BotAdapterContext,
  orderType: string,
  orderId: string,
) => Observable<string | undefined> = notWritten;
export const fetchOrderIncomes: (
  api: BotAdapterContext,
  orderId: string,
  orderType: string,
  page_token?: string | null,
) => Observable<unknown> = notWritten;
export const fetchFutureSpotIncome: (
  api: BotAdapterContext,
  orderId: string,
  page_token?: string | null,
) => Observable<unknown> = notWritten;
