import {
  type ExchangeOrder,
  type ExchangeSymbol,
  GRID_TREND,
  getGridInnerOrder,
  OrderInnerStatus,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/**
 * The worst price at which a bot makes its first trade: the highest price for a purchase, or the
 * lowest price for the sale of a short bot.
 */
export const openPositionLimit = (order: ExchangeOrder): number | undefined => {
  const grid = getGridInnerOrder(order);
  return grid?.trend === GRID_TREND.short ? grid.openPositionSellLimit : grid?.openPositionBuyLimit;
};

/**
 * Whether a bot can't open because the price is worse than the limit for its first trade. Undefined
 * while one of the two is unknown.
 */
export const isBeyondLimit = (
  order: ExchangeOrder,
  symbol: ExchangeSymbol | undefined,
  latest: string | undefined,
): boolean | undefined => {
  // Bots buy leveraged tokens at any price.
  const hasLimit =
    symbol && !symbol.isLeverage && order.innerStatus === OrderInnerStatus.openPosition;
  if (!hasLimit) return false;
  const limit = openPositionLimit(order);
  if (!limit || !latest) return undefined;
  return getGridInnerOrder(order)?.trend === GRID_TREND.short
    ? new SafeDecimal(latest).lessThan(limit)
    : new SafeDecimal(latest).greaterThan(limit);
};
