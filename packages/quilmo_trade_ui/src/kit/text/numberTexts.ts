import { type DecimalInput, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';

/**
 * Formats a number with all digits and never with an exponent: prices of small coins have many
 * zeros.
 */
export const decimalText = (value: DecimalInput): string => new SafeDecimal(value).toFixed();

/** Formats a fraction as a percentage without trailing zeros: 0.05 is "5%". */
export const fractionAsPercent = (fraction: DecimalInput): string =>
  `${NumberCommonUtils.formatterDecimalToStr(SafeDecimal.mul(fraction, 100), 2)}%`;
