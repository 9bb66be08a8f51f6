import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { PortfolioBalanceRow } from './balanceRows';
import type { AccountBalancePoint, CurrentBalance } from './portfolioRecords';

export interface TodayChange {
  /** The gain or loss since midnight, in US dollars. */
  change: number;
  /** The gain or loss in percent of the balance at midnight. */
  percent: number;
}

const MIN_RATIO = -1;
const MAX_RATIO = 9999;

interface BalanceSpan {
  /** The balance at midnight. */
  opening: SafeDecimal;
  current: SafeDecimal;
}

/**
 * Returns the change of a balance since midnight. If the balance was 0 then, the percentage is 0.
 */
export function balanceChange({ opening, current }: BalanceSpan): TodayChange {
  const change = current.sub(opening);
  const ratio = opening.greaterThan(0)
    ? SafeDecimal.max(MIN_RATIO, SafeDecimal.min(MAX_RATIO, change.div(opening)))
    : new SafeDecimal(0);
  return { change: change.toNumber(), percent: ratio.mul(100).toNumber() };
}

/**
 * Returns the change in worth, since midnight, of the amount of a coin that a key holds or owes now.
 * Undefined while one of the prices is unknown.
 */
export function coinChange(
  { balance, price }: Pick<PortfolioBalanceRow, 'balance' | 'price'>,
  openingPrice: number | undefined,
): TodayChange | undefined {
  if (!price || !openingPrice) return undefined;
  const amount = Math.abs(balance);
  const { change, percent } = balanceChange({
    opening: SafeDecimal.mul(openingPrice, amount),
    current: SafeDecimal.mul(price, amount),
  });
  // A rising price is a loss for whoever owes the coin.
  return balance < 0 ? { change: 0 - change, percent: 0 - percent } : { change, percent };
}

/**
 * Returns the change of the total balance since midnight. Only keys with both balances count: a key
 * without a current balance would look like a loss, a key without a history like a gain. Undefined
 * when no key has both, and while the current balance of a working key is old.
 */
export function todayChange(
  current: CurrentBalance,
  opening: AccountBalancePoint | undefined,
): TodayChange | undefined {
  const openings = new Map(
    opening?.balances.map(({ keyInfo, balance }) => [keyInfo.key_id, balance]),
  );
  let openingTotal = new SafeDecimal(0);
  let currentTotal = new SafeDecimal(0);
  let isKnown = false;
  for (const { keyInfo, balance, isOld } of current.balances) {
    const before = openings.get(keyInfo.key_id);
    // The balance of an expired key stays old, and mustn't hide the change of the others.
    if (before === undefined || (isOld && keyInfo.isExpired)) continue;
    if (isOld) return undefined;
    isKnown = true;
    openingTotal = openingTotal.add(before);
    currentTotal = currentTotal.add(balance);
  }
  return isKnown ? balanceChange({ opening: openingTotal, current: currentTotal }) : undefined;
}
