import {
  fractionOf,
  type GridBalanceHistory,
  type GridBalancePoint,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

export interface BalancePoint {
  /** The time of the point, in seconds since 1970. */
  time_block: number;
  balance: number;
  transactions: number;
  /** How much the balance has changed since the investment, as a fraction of the investment. */
  balancePercent: number;
}

/** A bot's current values, for the last point of the chart. Times are in milliseconds. */
export interface BalanceNow {
  isRunning: boolean;
  timestamp: number;
  /** When the bot was closed; 0 while it is open. */
  closeTimestamp?: number;
  trx_24h: number;
  trx_history: number;
  totalCost: number;
  totalProfit: number;
}

const { toNormalPrice } = NumberCommonUtils;

const toSeconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

const historyPoint = (point: GridBalancePoint, totalCost: number): BalancePoint => {
  const investment = new SafeDecimal(point.investment);
  const base = investment.isZero() ? new SafeDecimal(totalCost) : investment;
  return {
    time_block: point.time_block,
    balance: Number(toNormalPrice(point.balance)),
    transactions: Number(point.transactions),
    balancePercent: fractionOf(SafeDecimal.sub(point.balance, base), base).toNumber(),
  };
};

const startPoint = ({ timestamp, totalCost }: BalanceNow): BalancePoint => ({
  time_block: toSeconds(timestamp),
  balance: Number(toNormalPrice(totalCost)),
  transactions: 0,
  balancePercent: 0,
});

const livePoint = (
  { totalCost, totalProfit }: BalanceNow,
  time: number,
  transactions: number,
): BalancePoint => ({
  time_block: toSeconds(time),
  balance: Number(toNormalPrice(new SafeDecimal(totalProfit).plus(totalCost))),
  transactions,
  balancePercent: fractionOf(totalProfit, totalCost).toNumber(),
});

/**
 * Converts the history of a bot's balance into points of the chart. They stay valid when the price
 * changes.
 */
export const pastPoints = (history: GridBalanceHistory, totalCost: number): BalancePoint[] =>
  history.sequence.map((point) => historyPoint(point, totalCost));

/**
 * The points of the chart, from the bot's start, or from the beginning of the history, to the
 * current balance.
 */
export const balancePoints = (
  past: readonly BalancePoint[],
  previousTransactions: number,
  bot: BalanceNow,
  now: number,
): BalancePoint[] => {
  const { closeTimestamp = 0, isRunning } = bot;
  const end = isRunning ? now : closeTimestamp || now;
  const last = past.at(-1);
  if (!last) return [startPoint(bot), livePoint(bot, end, bot.trx_24h)];

  if (isRunning || last.time_block * 1000 <= closeTimestamp) {
    const transactions = Math.max(bot.trx_history - previousTransactions, 0);
    return [...past, livePoint(bot, end, transactions)];
  }
  // The service adds points for a while after the bot was closed. The last one is replaced by a
  // point for the time of the closing, if that is known.
  const before = past.length === 1 ? [startPoint(bot)] : past.slice(0, -1);
  const closed = closeTimestamp || last.time_block * 1000;
  return [...before, livePoint(bot, closed, last.transactions)];
};

/** Formats a change of the balance for the chart's axis: 0.0123 is "1.2%". */
export const axisPercent = (fraction: number, decimals: number): string => {
  const percent = SafeDecimal.mul(fraction, 100).toDecimalPlaces(decimals);
  // Adding 0 turns a rounded -0 into 0, which would be written as "-0.0%".
  return `${percent.plus(0).toFixed(decimals)}%`;
};
