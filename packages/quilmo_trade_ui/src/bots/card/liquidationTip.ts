import {
  ExchangeID,
  type ExchangeOrder,
  getGridInnerOrder,
  NumberCommonUtils,
  SafeDecimal,
  unsignedPercent,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { isLeveragedGrid } from '../types/leveragedGrids';

/** How near the price may come to the liquidation before the user is warned. */
const GRID_DISTANCE = 0.15;
const ARBITRAGE_DISTANCE = 0.1;

/** The warning of a running bot that is near its liquidation price; otherwise nothing. */
export const liquidationTip = (
  order: ExchangeOrder,
  latest: string | number | undefined,
  $st: Str,
): string | undefined => {
  const grid = isLeveragedGrid(order.orderType) ? getGridInnerOrder(order) : undefined;
  const arbitrage = order.exchangeFSAOrder ?? order.exchangeCMFSAOrder;
  const liquidated = (grid ?? arbitrage)?.liquidatedPrice;
  const isKnown = liquidated && latest && order.exchange !== ExchangeID.FTX;
  if (!isKnown || (grid && Math.abs(grid.liquidatedDirection) !== 1)) return undefined;

  const distance = new SafeDecimal(latest).minus(liquidated).abs().dividedBy(liquidated);
  if (distance.greaterThanOrEqualTo(grid ? GRID_DISTANCE : ARBITRAGE_DISTANCE)) return undefined;
  const value = unsignedPercent(distance.times(100));
  return grid
    ? $st('leverage_grid_tip', { value })
    : $st('fsa_order_liquidate_tip', {
        value,
        price: NumberCommonUtils.toNormalPrice(arbitrage?.autoClosePrice),
        quote: order.quote,
      });
};
