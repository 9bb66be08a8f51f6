import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/** The percentage that the user typed, as a fraction: "-0.1" gives "-0.001". */
export const fractionOf = (percent: string): string => new SafeDecimal(percent).mul(0.01).toFixed();

const LOWEST = -0.5;

/** A wide gap would lose money at the moment of opening. */
export function checkPriceDiffLimit(priceDiffLimit: string, str: Str): void {
  if (new SafeDecimal(priceDiffLimit).lessThan(LOWEST)) {
    throw str('fsa_create_order_price_diff_too_low', { min: '-50%' });
  }
}
