import { type DecimalInput, SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';

/** All digits and never an exponent: prices of small coins have many zeros. */
export const decimalText = (value: DecimalInput): string => new SafeDecimal(value).toFixed();

/** A fraction in per cent: 0.006 is "0.60%". */
export const percentText = (fraction: DecimalInput): string =>
  unsignedPercent(SafeDecimal.mul(fraction, 100));
