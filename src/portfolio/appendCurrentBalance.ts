import { sumBalances } from './accountCurve';
import type { AccountBalancePoint, CurrentBalance } from './portfolioRecords';

/**
 * Adds the current balance to the end of the curve. Only keys with a history are included: others
 * would make the curve jump, as if the user had just earned their balance. For a key without a
 * current balance, the last known one counts. Without any history, the curve is the current balance
 * alone, once the total is known.
 */
export function appendCurrentBalance(
  curve: readonly AccountBalancePoint[] | undefined,
  current: CurrentBalance,
): readonly AccountBalancePoint[] | undefined {
  if (!curve) return undefined;
  const { timestamp, total } = current;
  const last = curve.at(-1);
  if (!last?.balances.length) return total === undefined ? [] : [{ ...current, total }];
  const present = new Map(current.balances.map((point) => [point.keyInfo.key_id, point]));
  const balances = last.balances.map((point) => present.get(point.keyInfo.key_id) ?? point);
  return [...curve, { timestamp, total: sumBalances(balances), balances }];
}
