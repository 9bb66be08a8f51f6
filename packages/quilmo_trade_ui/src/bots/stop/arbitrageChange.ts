import { type ArbitrageOrder, SafeDecimal } from '@kestrelvane/trade_lib';

/**
 * What an arbitrage bot has added to its position so far, in quote coins: the coins that it has
 * bought, and the margin of the contract.
 */
export const addedInvestment = (bot: ArbitrageOrder): SafeDecimal => {
  const swap = new SafeDecimal(bot.adjustPositionSwapAdjustedAmount)
    .mul(bot.adjustPositionSwapAvgPrice)
    .div(bot.leverage || 1);
  return new SafeDecimal(bot.adjustPositionSpotAdjustedAmount)
    .mul(bot.adjustPositionSpotAvgPrice)
    .add(swap);
};

/** How many base coins an arbitrage bot still has to sell to reduce its position. */
export const positionToReduce = (bot: ArbitrageOrder): SafeDecimal =>
  new SafeDecimal(bot.spotPosition).minus(bot.adjustPositionTarget);
