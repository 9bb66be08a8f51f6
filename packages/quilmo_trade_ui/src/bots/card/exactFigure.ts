import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/**
 * Figures that were worked out in floats carry a dust that a cut would bring to light:
 * 1.0199999999999998 is meant as 1.02, and must not be shown as 1.01.
 */
export const exactFigure = (value: DecimalInput): SafeDecimal => {
  const figure = new SafeDecimal(value);
  // Amounts of cheap coins have so many digits that their decimals need more.
  return figure.toSignificantDigits(Math.max(12, figure.e + 4));
};
