import type { NumberFormat } from '@kestrelvane/ui_base';

/** Amounts and prices of manual orders: every digit that matters, up to ten. */
export const formatNumber = (
  format: NumberFormat,
  value: number | string,
  options?: Intl.NumberFormatOptions,
): string => {
  const number = Number(value) || 0;
  return format(number, {
    ...(number > 1 ? { maximumFractionDigits: 10 } : { maximumSignificantDigits: 10 }),
    ...options,
  });
};
