import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import type { InvestState } from '../grids/UserParams';

/** Throws the message for an investment outside its bounds. */
export function checkInvestState(
  { state, min, max }: InvestState,
  invest: string,
  balance: DecimalInput,
  unit: string,
  str: Str,
): void {
  if (state === 'small') throw str('trade_error_low_amount', { amount: `${min} ${unit}` });
  if (state !== 'large') return;
  // Within the balance only its surplus decimals are too much.
  throw new SafeDecimal(invest).greaterThan(balance)
    ? str('trade_error_balance_not_enough')
    : str('trade_error_high_cost', { cost: `${max} ${unit}` });
}
