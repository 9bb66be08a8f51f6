import type { Observable } from 'rxjs';
import { notWritten } from '../api/notWritten';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import type { BotAdapterContext } from './BotAdapterContext';

export const getWebSocketMarketBotOrders: (
  api: BotAdapterContext,
  exchange?: string,
) => Observable<ExchangeOrder[]> = notWritten;
