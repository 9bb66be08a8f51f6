import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { InvestState } from './InvestState';

/** An order that costs more than there is counts as too large, however small its amount. */
export function orderState(
  amount: string,
  minAmount: string,
  spent: string,
  available: string,
): InvestState['state'] {
  if (new SafeDecimal(spent).greaterThan(available)) return 'large';
  return new SafeDecimal(amount).lessThan(minAmount) ? 'small' : 'normal';
}
