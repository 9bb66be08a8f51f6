import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/**
 * Removes floating-point errors: 1.0199999999999998 stands for 1.02, and must not be cut to 1.01.
 */
export const exactFigure = (value: DecimalInput): SafeDecimal => {
  const figure = new SafeDecimal(value);
  // Amounts of cheap coins have many digits before the decimal point. Keep some digits after it,
  // too.
  return figure.toSignificantDigits(Math.max(12, figure.e + 4));
};
