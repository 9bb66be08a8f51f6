import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import type { HistoryBalancePoint } from './portfolioRecords';

/** Earlier versions of the app counted only this many of the latest orders of each pair. */
const MAX_COUNTED_ORDERS = 1000;

/**
 * Returns the hours of an earlier version's history that stay; the others must be calculated again.
 * Hours before the app's installation were reconstructed from orders, so they can be wrong. Later
 * ones were mostly stored as they passed. They stay, because no list of orders tells the deposits
 * and the futures balances of that time.
 */
export function rightHours(
  stored: readonly HistoryBalancePoint[],
  orders: readonly ExchangeOrder[],
  installedAt = 0,
): readonly HistoryBalancePoint[] {
  const counts = new Map<string, number>();
  for (const { base, quote, timestamp } of orders) {
    const pair = `${base}/${quote}`;
    if (timestamp < installedAt) counts.set(pair, (counts.get(pair) ?? 0) + 1);
  }
  // Exchanges may no longer list old orders: new hours are better only if they count more of them.
  const areOrdersMissing = Math.max(...counts.values()) > MAX_COUNTED_ORDERS;
  return areOrdersMissing
    ? stored.filter(({ timestamp }) => timestamp * 1000 >= installedAt)
    : stored;
}
