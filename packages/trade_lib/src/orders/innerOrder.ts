import type { ExchangeOrderType } from '../enums/tradeEnums';
import type { ExchangeOrder, FutureExchangeOrder, InnerOrders } from './ExchangeOrder';
import type { FutureCustomOrder } from './records/customOrders';
import type { InnerOrderInfo } from './records/InnerOrderInfo';

type InnerOrderKey = keyof InnerOrders;
export type InnerOrder = InnerOrders[InnerOrderKey];

/**
 * The field of `ExchangeOrder` with the data of a grid, for each of the eight newer grid types.
 * Their data has the same fields.
 */
export const gridOrderKeyByType = {
  grid_v3: 'exchangeGridV3Order',
  grid_pro: 'exchangeGridProOrder',
  grid_classic: 'exchangeGridClassicOrder',
  short_grid: 'exchangeShortGridOrder',
  loan_grid: 'exchangeLoanGridOrder',
  leverage_grid: 'exchangeLeverageGridOrder',
  future_grid: 'exchangeFutureGridOrder',
  short_leverage_grid: 'exchangeLeverageShortGridOrder',
} as const satisfies Partial<Record<ExchangeOrderType, InnerOrderKey>>;

export type GridOrderType = keyof typeof gridOrderKeyByType;

/** The service stores these two types as smart trades, so they have no record of their own. */
type TypeWithoutRecord = 'trailing_buy' | 'trailing_sell';

/** The field of `ExchangeOrder` with the data that only one order type has, for each type. */
export const innerOrderKeyByType: Readonly<Partial<Record<ExchangeOrderType, InnerOrderKey>>> = {
  twap: 'exchangeTWAPOrder',
  aip: 'exchangeAIPOrder',
  ig: 'exchangeIGOrder',
  grid: 'exchangeGridOrder',
  trailing_stop: 'exchangeTrailingStopLimitOrder',
  'stop-limit': 'exchangeStopLimitOrder',
  market: 'exchangeCustomOrder',
  limit: 'exchangeCustomOrder',
  ...gridOrderKeyByType,
  stop_limit_pro: 'exchangeSLProOrder',
  smart_trade: 'exchangeSmartTradeOrder',
  fsa: 'exchangeFSAOrder',
  cm_fsa: 'exchangeCMFSAOrder',
  smart_rebalance: 'exchangeSROrder',
} satisfies Record<Exclude<ExchangeOrderType, TypeWithoutRecord>, InnerOrderKey>;

export function getInnerOrder(order: ExchangeOrder): InnerOrder | undefined {
  const key = innerOrderKeyByType[order.orderType];
  return key && order[key];
}

export function isGridOrderType(type: string): type is GridOrderType {
  return Object.hasOwn(gridOrderKeyByType, type);
}

/** The data of a grid, if the order is a bot of the eight newer grid types; else `undefined`. */
export function getGridInnerOrder(order: ExchangeOrder): InnerOrderInfo | undefined {
  return isGridOrderType(order.orderType) ? order[gridOrderKeyByType[order.orderType]] : undefined;
}

export function getFutureInnerOrder(order: FutureExchangeOrder): FutureCustomOrder {
  return order.futureCustomOrder;
}
