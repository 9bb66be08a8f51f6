/*
 * Turns the orders from `usePlacedOrders` into chart lines, each labelled with its price and side
 * and coloured like a rise for a buy or a fall for a sale.
 */
import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { useColours, useStn, useStr } from '@kestrelvane/ui_base';
import { useMemo } from 'react';
import { processColor } from 'react-native';
import type { ChartPriceLine } from '../../device/TradingView';
import { usePlacedOrders } from './usePlacedOrders';

/** The user's open orders as lines across the chart. */
export function useLimitLines(
  exchange: string,
  base: string,
  quote: string,
  showOrders: boolean,
): ChartPriceLine[] {
  const str = useStr();
  const stn = useStn();
  const { rise, fall } = useColours();
  const orders = usePlacedOrders(exchange, base, quote, showOrders);

  return useMemo(() => {
    // `usePlacedOrders` keeps the orders it knows when it is disabled, so `showOrders` is needed
    // here too, to hide the lines at once.
    if (!showOrders || !orders) return [];
    return orders.map(({ side, price }) => {
      const isBuy = side === ExchangeOrderSide.buy;
      return {
        label: `${stn(price)} ${str(isBuy ? 'order_circle_buy' : 'order_circle_sell')}`,
        price,
        color: processColor(isBuy ? rise : fall),
      };
    });
  }, [showOrders, orders, stn, str, rise, fall]);
}
