/*
 * Maps orders to list rows, one per order and in the given order, recomputed only when the orders
 * or the date formatter change. A missing average price or amount is formatted as 0.
 */
import { type ExchangeOrder, NumberCommonUtils } from '@kestrelvane/trade_lib';
import { useDateFormatter } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import type { TradeRow } from './TimePriceQuantityListView';

const { toNormalPrice } = NumberCommonUtils;

export const useTradeRows = (orders: readonly ExchangeOrder[]): TradeRow[] => {
  const dates = useDateFormatter();
  return useMemo(
    () =>
      orders.map(({ timestamp, exchangeCustomOrder: order }) => ({
        time: dates.year_second(timestamp),
        price: toNormalPrice(order?.avgDealPrice ?? 0),
        quantity: toNormalPrice(order?.amount ?? 0),
      })),
    [orders, dates],
  );
};
