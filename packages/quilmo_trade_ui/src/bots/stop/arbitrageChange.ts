import { type ArbitrageOrder, SafeDecimal } from '@kestrelvane/trade_lib';

/** What an arbitrage bot has done so far of a change of its position. */

/** In quote coins: the coin that was bought, and the margin of the contract. */
export const addedInvestment = (bot: ArbitrageOrder): SafeDecimal => {
  const swap = new SafeDecimal(bot.adjustPositionSwapAdjustedAmount)
    .mul(bot.adjustPositionSwapAvgPrice)
    .div(bot.leverage || 1);
  return new SafeDecimal(bot.adjustPositionSpotAdjustedAmount)
    .mul(bot.adjustPositionSpotAvgPrice)
    .add(swap);
};

/** In base coins: what is still to be sold. */
export const positionToReduce = (bot: ArbitrageOrder): SafeDecimal =>
  new SafeDecimal(bot.spotPosition).minus(bot.adjustPositionTarget);
