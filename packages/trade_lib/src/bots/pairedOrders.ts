import { map, type Observable } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { ExchangeOrderStatus } from '../enums/tradeEnums';
import { isEmpty } from '../errors/isEmpty';
import { hosts } from '../http/serviceCalls';
import { getAsUser } from '../http/userRequests';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { fetchIfExchangeHasBots } from './botRequests';
import {
  type BotExchangeOrderRecord,
  convertBotExchangeOrder,
  displayOf,
} from './convertBotExchangeOrder';

/** One cycle of a grid: a buy and the sell that closed it, or a single buy or sell. */
export interface GridPairedOrder {
  tag?: string;
  sellOrder?: ExchangeOrder;
  buyOrder?: ExchangeOrder;
}

export interface GridPairedOrderPage {
  /**
   * The token with which the next page of the grid's buys and sells is requested; null or absent on
   * the last page.
   */
  nextPageToken?: string | null;
  pairedOrderList: GridPairedOrder[];
}

interface PairRecord {
  sell?: BotExchangeOrderRecord | null;
  buy?: BotExchangeOrderRecord | null;
}

const orderOrAbsent = <T>(side: T | null | undefined): T | undefined =>
  side && !isEmpty(side) ? side : undefined;

/**
 * Converts the buy and the sell of one grid cycle. Both trade the same pair, so they get the same
 * display name.
 */
function convertPair(api: AdapterState, pair: PairRecord): GridPairedOrder {
  const buy = orderOrAbsent(pair.buy);
  const sell = orderOrAbsent(pair.sell);
  const mainOrder = buy ?? sell;
  if (!mainOrder) return {};
  const display = displayOf(api, mainOrder);
  const convert = (side: BotExchangeOrderRecord): ExchangeOrder => ({
    ...convertBotExchangeOrder(side, display, ExchangeOrderStatus.submitted),
    originOrderData: pair,
  });
  return {
    tag: mainOrder.tag ?? undefined,
    sellOrder: sell && convert(sell),
    buyOrder: buy && convert(buy),
  };
}

/**
 * Loads the latest buys and sells of a grid, each buy together with the sell that closed it; at
 * most `limit` such cycles.
 */
export function getQueryGridCloseOrdersOnce(
  api: AdapterState,
  orderId: string,
  limit: number,
  orderType?: string,
): Observable<GridPairedOrder[]> {
  const isOldGrid = !orderType || orderType === 'grid' || orderType === 'ig';
  const path = isOldGrid
    ? `/order/${orderId}/exchange_closed_orders`
    : `/order/${orderType}/${orderId}/exchange_closed_orders_new`;
  return fetchIfExchangeHasBots<PairRecord[]>(api, path, { limit }).pipe(
    map((pairs = []) => pairs.map((pair) => convertPair(api, pair))),
  );
}

/**
 * Loads all buys and sells of a grid page by page, each buy together with the sell that closed it,
 * the latest first.
 */
export function queryGridPairedCloseOrderList(
  api: AdapterState,
  orderId: string,
  orderType: string,
  page_token?: string | null,
): Observable<GridPairedOrderPage> {
  const url = `${hosts().TRADE_HOST}/orders/${orderType}/${orderId}/paired_exchange_orders/`;
  return getAsUser<{ results: PairRecord[]; next_page_token?: string | null }>(url, {
    page_token,
  }).pipe(
    map(({ results, next_page_token }) => ({
      nextPageToken: next_page_token,
      pairedOrderList: results.map((pair) => convertPair(api, pair)),
    })),
  );
}
