import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';

/** Formats a fraction as a percentage: 0.0125 is "+1.25%". */
export const percentOf = (fraction: number, { withSign = true } = {}): string =>
  NumberCommonUtils.toPercent(SafeDecimal.mul(fraction, 100), withSign);
