import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/** Formats a fraction for the request. Throws a message unless it lies between 0 and 1. */
export function readTrailingPercent(fraction: DecimalInput, str: Str): string {
  const value = new SafeDecimal(fraction);
  if (value.greaterThan(0) && value.lessThan(1)) return value.toFixed();
  throw str('trade_trailing_percent_range_error', { min: '0%', max: '100%' });
}
