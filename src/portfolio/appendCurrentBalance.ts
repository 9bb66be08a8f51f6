import { sumBalances } from './accountCurve';
import type { AccountBalancePoint } from './portfolioRecords';

/**
 * Adds the current balance to the end of the curve. Only keys with a history are included: others
 * would make the curve jump, as if the user had just earned their balance. For a key without a
 * current balance, the last known one counts. Without any balance, the curve is empty instead of 0.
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
