import {
  type DecimalInput,
  type ExchangeSymbol,
  fractionOf,
  NumberCommonUtils,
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

/** An amount and how much of it is filled, like "1 (0.5 Filled = 50%)". */
export const filledText = (
  amount: DecimalInput,
  filled: DecimalInput,
  format: (value: DecimalInput) => string,
  $st: Str,
): string => {
  const percent = NumberCommonUtils.getFormatValueString(fractionOf(filled, amount).mul(100), 2);
  return `${format(amount)} (${format(filled)} ${$st('trading_filled')} = ${percent}%)`;
};
