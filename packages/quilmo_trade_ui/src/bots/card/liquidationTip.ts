import {
  ExchangeID,
  type ExchangeOrder,
  formatPercent,
  getGridInnerOrder,
  NumberCommonUtils,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { arbitrageOf } from '../types/arbitrageOf';
import { isLeveragedGrid } from '../types/leveragedGrids';
import { liquidationDistance } from './liquidationDistance';

/** The user is warned when the bot is liquidated after a smaller price change than this fraction. */
const GRID_DISTANCE = 0.15;
const ARBITRAGE_DISTANCE = 0.1;

/**
 * The warning for a running bot that is close to its liquidation price; undefined for other bots.
 */
export const liquidationTip = (
  order: ExchangeOrder,
  latest: string | undefined,
  $st: Str,
): string | undefined => {
  const grid = isLeveragedGrid(order.orderType) ? getGridInnerOrder(order) : undefined;
  const arbitrage = arbitrageOf(order);
  const liquidationPrice = (grid ?? arbitrage)?.liquidatedPrice;
  const isKnown = liquidationPrice && latest && order.exchange !== ExchangeID.FTX;
  const canBeLiquidated = !grid || Math.abs(grid.liquidatedDirection) === 1;
  if (!isKnown || !canBeLiquidated) return undefined;

  const distance = liquidationDistance(liquidationPrice, latest).abs();
  if (distance.greaterThanOrEqualTo(grid ? GRID_DISTANCE : ARBITRAGE_DISTANCE)) return undefined;
  const value = formatPercent(distance);
  return grid
    ? $st('leverage_grid_tip', { value })
    : $st('fsa_order_liquidate_tip', {
        value,
        price: NumberCommonUtils.toNormalPrice(arbitrage?.autoClosePrice),
        quote: order.quote,
      });
};
