/*
 * Sets up the shared grid card for futures.
 */
import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import { gridCard } from '../../gridKit/card/gridCard';

const UNKNOWN_PAIR_DECIMALS = 4;

export const GridFutureOrderCard = gridCard({
  hidesProfitWhileWaiting: true,
  // A missing pair, or a missing or zero precision, gives 4 decimals.
  liquidationPrice: (price, pair) =>
    NumberCommonUtils.toFix(price, pair?.precision || UNKNOWN_PAIR_DECIMALS),
});
