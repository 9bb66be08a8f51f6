import {
  complementDigit,
  getDigitsNumber,
  getPrecision,
  getValidNumberString,
  handleDivide,
  minus,
  str2number,
} from './numerals';
import { getFormatValueString, toFiatPrice, toNormalPrice, toPercent } from './priceText';
import {
  formatterDecimal,
  formatterDecimalToStr,
  toBalance,
  toDecimalPlaces,
  toFix,
} from './rounding';

/** Formats prices, amounts, balances and percentages. Figures are cut, never rounded up. */
export const NumberCommonUtils = {
  toDecimalPlaces,
  str2number,
  toNormalPrice,
  formatterDecimal,
  formatterDecimalToStr,
  toFix,
  toBalance,
  toPercent,
  toFiatPrice,
  getValidNumberString,
  complementDigit,
  handleDivide,
  minus,
  getPrecision,
  effectiveDecimal: formatterDecimalToStr,
  _inner_EffectiveDecimal: formatterDecimal,
  getFormatValueString,
  getDigitsNumber,
} as const;
