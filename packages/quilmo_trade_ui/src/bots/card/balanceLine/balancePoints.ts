import {
  type GridBalanceHistory,
  type GridBalancePoint,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';

/** What a bot was worth at one time. */
export interface BalancePoint {
  /** Seconds since 1970. */
  time_block: number;
  profit: number;
  balance: number;
  transactions: number;
  /** The change against the investment, as a fraction. */
  balancePercent: number;
}

/** The live figures that the history ends with; times in milliseconds. */
export interface BalanceNow {
  isRunning: boolean;
  timestamp: number;
  /** 0 while the bot is open. */
  closeTimestamp?: number;
  trx_24h: number;
  trx_history: number;
  totalCost: number;
  totalProfit: number;
}

const { toNormalPrice, getFormatValueString } = NumberCommonUtils;

const toSeconds = (milliseconds: number) => Math.floor(milliseconds / 1000);

const shownProfit = (profit: string | number) => Number(getFormatValueString(profit, 8));

const shareOf = (amount: SafeDecimal, whole: SafeDecimal): number =>
  whole.isZero() ? 0 : amount.dividedBy(whole).toNumber();

const historyPoint = (point: GridBalancePoint, totalCost: number): BalancePoint => {
  const investment = new SafeDecimal(point.investment);
  const base = investment.isZero() ? new SafeDecimal(totalCost) : investment;
  return {
    time_block: point.time_block,
    profit: shownProfit(point.profit),
    balance: Number(toNormalPrice(point.balance)),
    transactions: Number(point.transactions),
    balancePercent: shareOf(new SafeDecimal(point.balance).minus(base), base),
  };
};

const startPoint = ({ timestamp, totalCost }: BalanceNow): BalancePoint => ({
  time_block: toSeconds(timestamp),
  profit: 0,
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
  profit: shownProfit(totalProfit),
  balance: Number(toNormalPrice(new SafeDecimal(totalProfit).plus(totalCost))),
  transactions,
  balancePercent: shareOf(new SafeDecimal(totalProfit), new SafeDecimal(totalCost)),
});

/** The history as the chart shows it. It stays the same while the price moves. */
export const pastPoints = (history: GridBalanceHistory, totalCost: number): BalancePoint[] =>
  history.sequence.map((point) => historyPoint(point, totalCost));

/** The bot's balance from its start, or as far back as the service tells, to its present one. */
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
  // The service counts on for a while: the bot ends when it was closed, if that is known.
  const before = past.length === 1 ? [startPoint(bot)] : past.slice(0, -1);
  const closed = closeTimestamp || last.time_block * 1000;
  return [...before, livePoint(bot, closed, last.transactions)];
};
