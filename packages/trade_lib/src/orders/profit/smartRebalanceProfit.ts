import { type DecimalInput, SafeDecimal } from '../../numbers/SafeDecimal';
import type { ExchangeOrder } from '../ExchangeOrder';
import type { SmartRebalanceCoin, SmartRebalanceOrder } from '../records/SmartRebalanceOrder';

/** The latest price of a coin, in the bot's quote coin. */
export interface CoinTicker {
  base: string;
  latest: number;
}

function calcClosedValue({ coins }: SmartRebalanceOrder): SafeDecimal {
  const values = coins.map((coin) => SafeDecimal.mul(coin.closePrice || 0, coin.closeBaseAmount));
  return SafeDecimal.sum(0, ...values);
}

/**
 * Whether the user has removed this coin from the bot. It then needs no price: the exchange may not
 * list it any more.
 */
const isRemoved = ({ isDeleted, currentBaseAmount }: SmartRebalanceCoin): boolean =>
  isDeleted === true && currentBaseAmount === 0;

/** The price of a coin; `undefined` while it is unknown. */
const priceOf = (
  coin: SmartRebalanceCoin,
  quote: string,
  tickers: readonly CoinTicker[],
): number | undefined =>
  coin.base === quote ? 1 : tickers.find(({ base }) => base === coin.base)?.latest;

/** Whether the prices of all coins that the bot holds are known. */
export const hasCoinPrices = (
  bot: SmartRebalanceOrder,
  quote: string,
  tickers: readonly CoinTicker[],
): boolean =>
  bot.coins.every((coin) => isRemoved(coin) || priceOf(coin, quote, tickers) !== undefined);

/** The value of the coins that the bot holds; `undefined` while a price is missing. */
function calcCoinsValue(
  bot: SmartRebalanceOrder,
  quote: string,
  tickers: readonly CoinTicker[],
): SafeDecimal | undefined {
  if (!hasCoinPrices(bot, quote, tickers)) return undefined;
  const values = bot.coins.map((coin) =>
    SafeDecimal.mul(priceOf(coin, quote, tickers), coin.currentBaseAmount),
  );
  return SafeDecimal.sum(0, ...values);
}

/**
 * Calculates the profit of a basket. Calculates with decimals: screens truncate these figures, so a
 * floating-point error would show.
 */
export function _calcSRProfit(
  order: ExchangeOrder,
  tickers?: readonly CoinTicker[] | null,
): ExchangeOrder {
  const bot = order.exchangeSROrder;
  if (!bot) return order;
  const { totalInvest } = bot;
  const toPercent = (profit: DecimalInput) =>
    SafeDecimal.mul(profit, 100).div(totalInvest).toNumber();
  bot.profitPercent = toPercent(bot.profit);
  if (!order.isRunning) {
    const totalProfit = calcClosedValue(bot).add(bot.closedQuoteAmount).sub(totalInvest);
    bot.totalProfit = totalProfit.toNumber();
    bot.unRealizedProfit = totalProfit.sub(bot.profit).toNumber();
  } else if (tickers) {
    const value = calcCoinsValue(bot, order.quote, tickers) ?? bot.unRealizedProfit;
    bot.unRealizedProfit = new SafeDecimal(value).toNumber();
    bot.totalProfit = SafeDecimal.add(value, bot.currentQuoteAmount).sub(totalInvest).toNumber();
  } else {
    return order;
  }
  bot.unrealizedProfitPercent = toPercent(bot.unRealizedProfit);
  bot.totalProfitPercent = toPercent(bot.totalProfit);
  return order;
}
