import { type DecimalInput, SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';

/**
 * Formats a number with all digits and never with an exponent: prices of small coins have many
 * zeros.
 */
export const decimalText = (value: DecimalInput): string => new SafeDecimal(value).toFixed();

/** Formats a fraction as a percentage: 0.006 is "0.60%". */
export const percentText = (fraction: DecimalInput): string =>
  unsignedPercent(SafeDecimal.mul(fraction, 100));
