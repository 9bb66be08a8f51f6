import {
  type ExchangeOrder,
  ExchangeOrderStatus,
  NumberCommonUtils,
  SafeDecimal,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useEffect, useMemo, useState } from 'react';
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
  const [orders, setOrders] = useState<readonly ExchangeOrder[]>([]);

  // A bot that is still stopping may not have sold its coins yet. The request is repeated when
  // `state` says that it has stopped.
  useEffect(() => {
    if (!api || state === ExchangeOrderStatus.submitted) return;
    const subscription = api
      .queryBotExchangeCloseOrderList(id, orderType, 'close_position')
      ?.subscribe({ next: (list) => setOrders(list), error: () => {} });
    return () => subscription?.unsubscribe();
  }, [api, id, orderType, state]);

  return useMemo(() => {
    const last = orders.at(-1);
    if (!last) return ['sell'];
    const amount = sumOf(orders, 'filled_amount');
    const price = amount.greaterThan(0) ? sumOf(orders, 'filled_value').div(amount) : undefined;
    return [
      last.exchangeCustomOrder?.side ?? 'sell',
      effectiveDecimal(amount, symbol?.amount ?? DEFAULT_DECIMALS),
      price && effectiveDecimal(price, symbol?.precision ?? DEFAULT_DECIMALS),
    ];
  }, [orders, symbol]);
};
