import type { DigitOptions, NumberFormat } from '@kestrelvane/ui_base';

/**
 * Formats amounts and prices of manual orders: up to ten decimals, or up to ten significant digits
 * for values up to 1. For those, a `maximumFractionDigits` of the caller has no effect, unless the
 * caller sets `maximumSignificantDigits` to undefined.
 */
export const formatNumber = (
  format: NumberFormat,
  value: number | string,
  options?: DigitOptions,
): string => {
  const number = Number(value) || 0;
  return format(number, {
    ...(number > 1 ? { maximumFractionDigits: 10 } : { maximumSignificantDigits: 10 }),
    ...options,
  });
};
