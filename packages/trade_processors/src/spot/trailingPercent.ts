import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

/**
 * Formats the trailing distance for the request. Throws the user's message unless the fraction lies
 * between 0 and 1.
 */
export function readTrailingPercent(fraction: DecimalInput, str: Str): string {
  const value = new SafeDecimal(fraction);
  if (value.greaterThan(0) && value.lessThan(1)) return value.toFixed();
  throw str('trade_trailing_percent_range_error', { min: '0%', max: '100%' });
}
