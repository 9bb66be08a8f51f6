import { type DecimalInput, NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';

/** Formats a fraction as a percentage without trailing zeros: 0.05 is "5%". */
export const fractionAsPercent = (fraction: DecimalInput): string =>
  `${NumberCommonUtils.formatterDecimalToStr(SafeDecimal.mul(fraction, 100), 2)}%`;
