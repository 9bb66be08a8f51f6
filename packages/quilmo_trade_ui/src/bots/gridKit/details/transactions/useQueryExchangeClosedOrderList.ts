import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useSteadyQuery } from '@kestrelvane/trade_processors';
import { useMemo } from 'react';
import type { DetailSymbol } from '../DetailSymbol';

const DEFAULT_DECIMALS = 4;
const { effectiveDecimal } = NumberCommonUtils;

const sumOf = (orders: readonly ExchangeOrder[], figure: 'filled_amount' | 'filled_value') =>
  orders.reduce(
    (sum, { exchangeCustomOrder: order }) => sum.add(order?.[figure]),
    new SafeDecimal(0),
  );

/**
 * Returns which coins a bot sold or bought when it was stopped: the side, the amount and the price.
 * Amount and price are undefined if it did neither.
 */
export const useQueryExchangeClosedOrderList = (
  { id, orderType, state }: Pick<ExchangeOrder, 'id' | 'orderType' | 'state'>,
  symbol: DetailSymbol | undefined,
  api: TradeAPIImpl | undefined,
): [side: string, amount?: string, averagePrice?: string] => {
  const isRunning = state === ExchangeOrderStatus.submitted;
  const fetchOrders = useMemo(
    () =>
      api && !isRunning
        ? () => api.queryBotExchangeCloseOrderList(id, orderType, 'close_position')
        : undefined,
    [api, id, orderType, isRunning],
  );
  // A bot that is still stopping may not have sold its coins yet. The request is repeated when
  // `state` says that it has stopped.
  const [orders] = useSteadyQuery(fetchOrders, { refreshKey: state });

  return useMemo(() => {
    if (!orders?.length) return ['sell'];
    const amount = sumOf(orders, 'filled_amount');
    const price = amount.greaterThan(0) ? sumOf(orders, 'filled_value').div(amount) : undefined;
    return [
      orders.at(-1)?.exchangeCustomOrder?.side ?? 'sell',
      effectiveDecimal(amount, symbol?.amount ?? DEFAULT_DECIMALS),
      price && effectiveDecimal(price, symbol?.precision ?? DEFAULT_DECIMALS),
    ];
  }, [orders, symbol]);
};
