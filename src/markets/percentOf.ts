import { NumberCommonUtils, SafeDecimal } from '@kestrelvane/trade_lib';

/** A fraction as a percentage. */
export const percentOf = (fraction: number, withSign = true): string =>
  NumberCommonUtils.toPercent(SafeDecimal.mul(fraction, 100), withSign);
