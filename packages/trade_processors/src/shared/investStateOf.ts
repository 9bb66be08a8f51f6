import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { InvestState } from './InvestState';

/**
 * Compares an investment to its bounds. Above the maximum it counts as large, even if it is below
 * the minimum, too. "" counts as normal.
 */
export function investStateOf(invest: string, min: string, max: string): InvestState {
  const amount = new SafeDecimal(invest);
  if (invest !== '' && amount.greaterThan(max)) return { state: 'large', min, max };
  if (invest !== '' && amount.lessThan(min)) return { state: 'small', min, max };
  return { state: 'normal', min, max };
}
