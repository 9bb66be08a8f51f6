import {
  type DecimalInput,
  type ExchangeSymbol,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { UNKNOWN_FIGURE } from '../card/cardPriced';
import { exactFigure } from '../card/exactFigure';

const DEFAULT_DECIMALS = 4;

/** Formats a price with the decimals of its pair; "--" while there is no price. */
export const pairPriceText = (price: DecimalInput, symbol: ExchangeSymbol | undefined): string =>
  price === undefined || price === null
    ? UNKNOWN_FIGURE
    : NumberCommonUtils.toFix(exactFigure(price), symbol?.precision || DEFAULT_DECIMALS);

/** Formats a fraction as a percentage without trailing zeros: 0.05 is "5%". */
export const fractionAsPercent = (fraction: DecimalInput): string =>
  `${NumberCommonUtils.formatterDecimalToStr(SafeDecimal.mul(fraction, 100), 2)}%`;

/** How much `part` is of `whole`, in per cent; 0 if `whole` is 0. */
export const percentOf = (part: DecimalInput, whole: DecimalInput): SafeDecimal =>
  new SafeDecimal(whole).isZero()
    ? new SafeDecimal(0)
    : SafeDecimal.mul(part, 100).div(new SafeDecimal(whole));

/** An amount and how much of it is filled, like "1 (0.5 Filled = 50%)". */
export const filledText = (
  amount: DecimalInput,
  filled: DecimalInput,
  format: (value: DecimalInput) => string,
  $st: Str,
): string => {
  const percent = NumberCommonUtils.getFormatValueString(percentOf(filled, amount), 2);
  return `${format(amount)} (${format(filled)} ${$st('trading_filled')} = ${percent}%)`;
};
