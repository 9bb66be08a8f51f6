import type { CreateOrderRequest, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { map, type Observable } from 'rxjs';
import { OrderCreator } from '../../bots/create/OrderCreator';
import type { ManualPanelProps } from './ManualPanelProps';

/** What sending takes of a panel. */
export type OrderingPanel = Omit<ManualPanelProps, 'isBuy' | 'ticker' | 'balance'>;

/** Sends one order, and tells the user what has become of it. Emits true for a new one. */
export const createManualOrder = (
  panel: OrderingPanel,
  request: CreateOrderRequest,
  orderType: ExchangeOrderType,
  theme: ThemeData,
  str: Str,
): Observable<true> =>
  OrderCreator.createOrderAndCheckFillNote(
    request,
    panel.symbol.baseDisplay,
    panel.symbol.quote,
    orderType,
    panel.tradeAPI,
    theme,
    str,
    panel.prepareCreateOrder,
    panel.onCreateOrderSuccess,
    panel.exchangeOrder,
    panel.publisherList,
    panel.userId,
  ).pipe(map(() => true));
