import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { InvestState } from './InvestState';

/**
 * Compares an order to its bounds. One that exceeds the balance counts as large, even if its amount
 * is below the minimum.
 */
export function orderState(
  amount: string,
  minAmount: string,
  spent: string,
  available: string,
): InvestState['state'] {
  if (new SafeDecimal(spent).greaterThan(available)) return 'large';
  return new SafeDecimal(amount).lessThan(minAmount) ? 'small' : 'normal';
}
