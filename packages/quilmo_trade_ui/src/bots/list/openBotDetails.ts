import { type ExchangeOrder, ExchangeOrderType } from '@kestrelvane/trade_lib';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';

type DetailRoute = (order: ExchangeOrder) => [route: string, params: object];

const gridDetails: DetailRoute = (order) => [
  'gridProDetail',
  {
    base: order.base,
    quote: order.quote,
    orderId: order.id,
    orderInfo: order,
    keyId: order.key_id,
    orderType: order.orderType,
  },
];
const arbitrageDetails: DetailRoute = (order) => ['FSAOrderDetail', { orderInfo: order }];

const detailRoutes: Partial<Record<ExchangeOrderType, DetailRoute>> = {
  [ExchangeOrderType.grid]: gridDetails,
  [ExchangeOrderType.gridClassic]: gridDetails,
  [ExchangeOrderType.gridPro]: gridDetails,
  [ExchangeOrderType.gridV3]: gridDetails,
  [ExchangeOrderType.gridShort]: gridDetails,
  [ExchangeOrderType.gridLoan]: gridDetails,
  [ExchangeOrderType.gridLeverage]: gridDetails,
  [ExchangeOrderType.gridLeverageShort]: gridDetails,
  [ExchangeOrderType.gridFuture]: gridDetails,
  [ExchangeOrderType.ig]: gridDetails,
  [ExchangeOrderType.fsa]: arbitrageDetails,
  [ExchangeOrderType.cm_fsa]: arbitrageDetails,
  [ExchangeOrderType.SR]: ({ id, orderType }) => [
    'SmartRebalanceDetail',
    { orderId: id, orderType },
  ],
  [ExchangeOrderType.twap]: (order) => ['twapOrderDetail', { exchangeOrder: order }],
  [ExchangeOrderType.aip]: (order) => ['dcaOrderDetail', { exchangeOrder: order }],
};

export const hasDetails = (type: ExchangeOrderType): boolean => type in detailRoutes;

export const openBotDetails = (
  navigation: NavigationProp<ParamListBase>,
  order: ExchangeOrder,
): void => {
  const target = detailRoutes[order.orderType]?.(order);
  if (target) navigation.navigate(...target);
};
