import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { type BotFacts, botFacts } from '../types/botFacts';

type DetailRoute = (order: ExchangeOrder) => [route: string, params: object];

const detailRoutes: Record<NonNullable<BotFacts['details']>, DetailRoute> = {
  grid: (order) => [
    'gridProDetail',
    {
      base: order.base,
      quote: order.quote,
      orderId: order.id,
      orderInfo: order,
      keyId: order.key_id,
      orderType: order.orderType,
    },
  ],
  dca: (order) => ['dcaOrderDetail', { exchangeOrder: order }],
  twap: (order) => ['twapOrderDetail', { exchangeOrder: order }],
  arbitrage: (order) => ['FSAOrderDetail', { orderInfo: order }],
  rebalance: ({ id, orderType }) => ['SmartRebalanceDetail', { orderId: id, orderType }],
};

export const openBotDetails = (
  navigation: NavigationProp<ParamListBase>,
  order: ExchangeOrder,
): void => {
  const details = botFacts(order.orderType)?.details;
  if (details) navigation.navigate(...detailRoutes[details](order));
};
