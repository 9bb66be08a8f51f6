import {
  decimalText,
  type ExchangeOrder,
  GRID_TREND,
  type InnerOrderInfo,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

export const priceRangeText = ({ low, high }: InnerOrderInfo): string =>
  `${decimalText(low)} - ${decimalText(high)}`;

/**
 * The price at which the bot is liquidated. For a bot that can't be liquidated, it is a price that
 * is never reached: 0 or infinity.
 */
export const liquidationText = (grid: InnerOrderInfo, write: (price: number) => string): string => {
  if (grid.liquidatedPrice !== 0) return write(grid.liquidatedPrice);
  if (grid.isConditionAndNotTriggered) return '--';
  return grid.trend === GRID_TREND.long ? '0' : '+∞';
};

/** A sentence with the price at which a waiting bot will start. */
export const conditionTip = (
  { baseDisplay: base, quote }: ExchangeOrder,
  { condition = 0, conditionDirection }: InnerOrderInfo,
  $st: Str,
): string => {
  const values = { base, price: decimalText(condition), quote };
  if (conditionDirection === 1) return $st('condition_grid_tip1', values);
  return conditionDirection === -1 ? $st('condition_grid_tip', values) : '';
};
