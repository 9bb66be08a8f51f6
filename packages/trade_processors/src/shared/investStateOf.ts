import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { InvestState } from './InvestState';

/** An investment above the maximum counts as large, even below the minimum. "" counts as normal. */
export function investStateOf(invest: string, min: string, max: string): InvestState {
  const amount = new SafeDecimal(invest);
  if (invest !== '' && amount.greaterThan(max)) return { state: 'large', min, max };
  if (invest !== '' && amount.lessThan(min)) return { state: 'small', min, max };
  return { state: 'normal', min, max };
}
