import { useMemo, useRef } from 'react';
import { todayInitBalance } from './accountCurve';
import type { AccountBalancePoint } from './portfolioRecords';

const isSame = (one?: AccountBalancePoint, other?: AccountBalancePoint): boolean =>
  one?.timestamp === other?.timestamp &&
  one?.balances.length === other?.balances.length &&
  !one?.balances.some(({ keyInfo, balance }, index) => {
    const point = other?.balances[index];
    return point?.keyInfo !== keyInfo || point.balance !== balance;
  });

/**
 * The point of a curve with which today has begun. Curves of other ranges have the same one, and
 * what shows it isn't drawn again for them.
 */
export function useTodayInitBalance(
  curve: readonly AccountBalancePoint[] | undefined,
): AccountBalancePoint | undefined {
  const point = useMemo(() => todayInitBalance(curve), [curve]);
  const shown = useRef(point);
  if (!isSame(shown.current, point)) shown.current = point;
  return shown.current;
}
