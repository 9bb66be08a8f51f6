import {
  type ExchangeOrder,
  type ExchangeSymbol,
  GRID_TREND,
  getGridInnerOrder,
  OrderInnerStatus,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** The price up to which a bot buys its first coins; one that begins with a sale has a lowest one. */
export const openPositionLimit = (order: ExchangeOrder): number | undefined => {
  const grid = getGridInnerOrder(order);
  return grid?.trend === GRID_TREND.short ? grid.openPositionSellLimit : grid?.openPositionBuyLimit;
};

/**
 * Whether a bot can't open because the market has left its limit price behind; nothing while no
 * price tells.
 */
export const isBeyondLimit = (
  order: ExchangeOrder,
  symbol: ExchangeSymbol | undefined,
  latest: string | number | undefined,
): boolean | undefined => {
  // Leveraged tokens are bought at any price.
  const hasLimit =
    symbol && !symbol.isLeverage && order.innerStatus === OrderInnerStatus.openPosition;
  if (!hasLimit) return false;
  const limit = openPositionLimit(order);
  if (!limit || !latest) return undefined;
  return getGridInnerOrder(order)?.trend === GRID_TREND.short
    ? new SafeDecimal(latest).lessThan(limit)
    : new SafeDecimal(latest).greaterThan(limit);
};
