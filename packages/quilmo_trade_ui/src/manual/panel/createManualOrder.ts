import type { CreateOrderRequest, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { map, type Observable } from 'rxjs';
import { OrderCreator } from '../../bots/create/OrderCreator';
import type { ManualPanelProps } from './ManualPanelProps';

/** The props of a panel that are needed to send its order. */
export type OrderingPanel = Omit<ManualPanelProps, 'isBuy' | 'ticker' | 'balance'>;

interface ManualOrder {
  panel: OrderingPanel;
  request: CreateOrderRequest;
  orderType: ExchangeOrderType;
  theme: ThemeData;
  str: Str;
}

/** Sends an order and shows the result to the user. Emits true when the order was created. */
export const createManualOrder = ({
  panel,
  request,
  orderType,
  theme,
  str,
}: ManualOrder): Observable<true> =>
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
