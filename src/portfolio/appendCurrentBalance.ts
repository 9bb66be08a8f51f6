import { sumBalances } from './accountCurve';
import type { AccountBalancePoint } from './portfolioRecords';

/**
 * The past and the present as one line. It is that of the keys with a history alone: any other would
 * end it with a leap, as if the user had gained what that key holds. A key that hasn't told its
 * present balance keeps the last one. While no balance is known there is no point: it would say 0.
 */
export function appendCurrentBalance(
  curve: readonly AccountBalancePoint[] | undefined,
  current: AccountBalancePoint | undefined,
): readonly AccountBalancePoint[] | undefined {
  if (!curve || !current) return curve;
  const last = curve.at(-1);
  if (!last?.balances.length) return current.balances.length ? [current] : [];
  const present = new Map(current.balances.map((point) => [point.keyInfo.key_id, point]));
  const balances = last.balances.map((point) => present.get(point.keyInfo.key_id) ?? point);
  return [...curve, { timestamp: current.timestamp, total: sumBalances(balances), balances }];
}
