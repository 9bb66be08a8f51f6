/*
 * Loads the orders that bots have placed on the exchange and converts them to the app's
 * ExchangeOrder. Both queries share convertBotExchangeOrder but feed it differently: one derives
 * the display data and the state from the record, the other passes fixed display data and the
 * service's own status, then corrects the result in convertClosingOrder.
 */
import { map, type Observable } from 'rxjs';
import { numberOrZero } from '../checks/wireValues';
import type { AdapterState } from '../context/AdapterContext';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { convertState } from '../orders/orderState';
import { fetchIfExchangeHasBots } from './botRequests';
import {
  type BotExchangeOrderRecord,
  convertBotExchangeOrder,
  displayOf,
} from './convertBotExchangeOrder';

/**
 * Loads one page, by default the first ten orders. When the request yields undefined, the result
 * is an empty list.
 */
export function queryAIPOrTWAPCustomOrdersOnce(
  api: AdapterState,
  orderId: string,
  pgno = 0,
  pgnm = 10,
): Observable<ExchangeOrder[]> {
  const path = `/order/${orderId}/exchange_orders`;
  return fetchIfExchangeHasBots<BotExchangeOrderRecord[]>(api, path, { pgno, pgnm }).pipe(
    map((records = []) =>
      records.map((record) =>
        // A cancelled order counts as filled: the bot goes on with what the order has bought.
        convertBotExchangeOrder(record, displayOf(api, record), convertState(record.status, true)),
      ),
    ),
  );
}

/**
 * Loads the orders that a bot has placed for one purpose, by default those that closed its
 * position.
 */
export function queryBotExchangeCloseOrderList(
  orderId: string,
  orderType: string,
  tag = 'close_position',
): Observable<ExchangeOrder[]> {
  // The path names the bot by type and id, while the tag goes into the query and picks the
  // purpose.
  const url = `${hosts().TRADE_HOST}/orders/${orderType}/${orderId}/closed_exchange_orders/`;
  return getAsUser<{ results: BotExchangeOrderRecord[] }>(url, { tag }).pipe(
    map(({ results }) => results.map(convertClosingOrder)),
  );
}

/**
 * There is no adapter state here to look up display data, so the base's display name stays empty
 * and leverage false. The inner order is taken out and rebuilt, with the average price and the fee
 * refund read straight from the record; either is 0 when missing. If the converter gave no inner
 * order, none is added.
 */
function convertClosingOrder(record: BotExchangeOrderRecord): ExchangeOrder {
  const display = { baseDisplay: '', isLeverage: false };
  const { exchangeCustomOrder, ...order } = convertBotExchangeOrder(record, display, record.status);
  return {
    ...order,
    exchange: record.exchange,
    exchangeCustomOrder: exchangeCustomOrder && {
      ...exchangeCustomOrder,
      avgDealPrice: numberOrZero(record.average),
      feeRefund: numberOrZero(record.fee_refund_in_quote),
    },
  };
}
