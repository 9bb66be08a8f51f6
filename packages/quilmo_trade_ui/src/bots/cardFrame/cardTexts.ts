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

/** With the decimals of its pair; "--" while there is no price. */
export const pairPriceText = (price: DecimalInput, symbol: ExchangeSymbol | undefined): string =>
  price === undefined || price === null
    ? UNKNOWN_FIGURE
    : NumberCommonUtils.toFix(exactFigure(price), symbol?.precision || DEFAULT_DECIMALS);

/** A share as a percentage without needless zeros: 0.05 is "5%". */
export const shareText = (share: DecimalInput): string =>
  `${NumberCommonUtils.formatterDecimalToStr(SafeDecimal.mul(share, 100), 2)}%`;

/** How much of an amount something is, in per cent; nothing is a share of nothing. */
export const percentOf = (part: DecimalInput, whole: DecimalInput): SafeDecimal =>
  new SafeDecimal(whole).isZero()
    ? new SafeDecimal(0)
    : SafeDecimal.mul(part, 100).div(new SafeDecimal(whole));

/** "1 (0.5 Filled = 50%)" */
export const filledText = (
  amount: DecimalInput,
  filled: DecimalInput,
  write: (value: DecimalInput) => string,
  $st: Str,
): string => {
  const percent = NumberCommonUtils.getFormatValueString(percentOf(filled, amount), 2);
  return `${write(amount)} (${write(filled)} ${$st('trading_filled')} = ${percent}%)`;
};
