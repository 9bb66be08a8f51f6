import type { ExchangeOrder } from '../ExchangeOrder';
import type { SmartRebalanceCoin, SmartRebalanceOrder } from '../records/SmartRebalanceOrder';

/** The latest price of a coin, in the bot's quote coin. */
export interface CoinTicker {
  base: string;
  latest: number;
}

function calcClosedValue(bot: SmartRebalanceOrder): number {
  return bot.coins.reduce((sum, coin) => sum + (coin.closePrice || 0) * coin.closeBaseAmount, 0);
}

/**
 * Whether the user has removed this coin from the bot. It then needs no price: the exchange may not
 * list it any more.
 */
const isRemoved = ({ isDeleted, currentBaseAmount }: SmartRebalanceCoin): boolean =>
  isDeleted === true && currentBaseAmount === 0;

/** Whether every coin that the bot holds has a price. The quote coin needs none. */
export const hasCoinPrices = (
  bot: SmartRebalanceOrder,
  quote: string,
  tickers: readonly CoinTicker[],
): boolean =>
  bot.coins.every(
    (coin) =>
      coin.base === quote || isRemoved(coin) || tickers.some(({ base }) => base === coin.base),
  );

/** The value of the coins that the bot holds; `undefined` while a price is missing. */
function calcCoinsValue(
  bot: SmartRebalanceOrder,
  quote: string,
  tickers: readonly CoinTicker[],
): number | undefined {
  if (!hasCoinPrices(bot, quote, tickers)) return undefined;
  return bot.coins.reduce((sum, coin) => {
    const isQuote = coin.base === quote;
    const price = isQuote ? 1 : (tickers.find(({ base }) => base === coin.base)?.latest ?? 0);
    return sum + price * coin.currentBaseAmount;
  }, 0);
}

export function _calcSRProfit(
  order: ExchangeOrder,
  tickers?: readonly CoinTicker[] | null,
): ExchangeOrder {
  const bot = order.exchangeSROrder;
  if (!bot) return order;
  const { totalInvest } = bot;
  bot.profitPercent = (bot.profit / totalInvest) * 100;
  if (!order.isRunning) {
    bot.totalProfit = calcClosedValue(bot) + bot.closedQuoteAmount - totalInvest;
    bot.unRealizedProfit = bot.totalProfit - bot.profit;
  } else if (tickers) {
    bot.unRealizedProfit = calcCoinsValue(bot, order.quote, tickers) ?? bot.unRealizedProfit;
    bot.totalProfit = bot.unRealizedProfit + bot.currentQuoteAmount - totalInvest;
  } else {
    return order;
  }
  bot.unrealizedProfitPercent = (bot.unRealizedProfit / totalInvest) * 100;
  bot.totalProfitPercent = (bot.totalProfit / totalInvest) * 100;
  return order;
}
