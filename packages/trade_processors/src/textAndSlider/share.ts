import {
  type DecimalInput,
  ExchangeOrderSide,
  type FormFigure,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { EditSource } from '../shared/InvestState';
import { changesSince } from './useDerivedState';

export interface ShareInputs {
  source: EditSource;
  /** The typed amount. */
  text: string;
  /** The slider's position, from 0 to 1. */
  slider: number;
  /** A buy is an amount of base coins that is paid from a balance of quote coins. */
  side: ExchangeOrderSide;
  price: FormFigure;
  /** What the slider's end stands for. */
  total: FormFigure;
  /** Decimals of the amount. */
  decimals: number;
  /** Whether the slider follows the price. */
  followPrice: boolean;
}

interface HeldShare {
  inputs?: ShareInputs;
  text: string;
  share: number;
  /** The share follows from something else than the slider, which has to move there. */
  isNews: boolean;
}

export const noShare: HeldShare = { text: '', share: 0, isNews: false };

/** A text for an input field: nothing rather than a 0. */
export const writeAmount = (amount: DecimalInput, decimals: number): string => {
  const text = NumberCommonUtils.formatterDecimalToStr(amount, decimals);
  return text === '0' ? '' : text;
};

/** The nearest value within the bounds, whatever was typed. */
export function clamp(value: DecimalInput, min: number, max: number): number {
  const decimal = new SafeDecimal(value);
  if (!decimal.greaterThan(min)) return min;
  return decimal.greaterThan(max) ? max : decimal.toNumber();
}

export const shareOf = (cost: DecimalInput, total: DecimalInput): number =>
  isNonZeroNumber(total) ? clamp(SafeDecimal.div(cost, total), 0, 1) : 0;

export function amountAt({
  slider,
  side,
  price,
  total,
  decimals,
}: Omit<ShareInputs, 'source' | 'followPrice'>): string {
  const cost = SafeDecimal.mul(slider, total);
  if (side === ExchangeOrderSide.sell) return writeAmount(cost, decimals);
  return isNonZeroNumber(price) ? writeAmount(cost.div(price), decimals) : '';
}

/**
 * Keeps an amount and its share of a balance in step. The control that the user touched last leads;
 * a new balance, side or price moves the slider and leaves the text.
 */
export function followShare(held: HeldShare, inputs: ShareInputs): HeldShare {
  const { source, side, price, total } = inputs;
  const hasChanged = changesSince(held.inputs, inputs);
  const isTouched = hasChanged(source, 'source');
  const isOtherwiseNew =
    hasChanged('side', 'total') || (inputs.followPrice && hasChanged('price', 'followPrice'));
  if (!isTouched && !isOtherwiseNew) return held;

  let { text } = held;
  if (isTouched) text = source === 'text' ? inputs.text : amountAt(inputs);
  const isNews = isOtherwiseNew ? isNonZeroNumber(total) : !isTouched && held.isNews;
  const cost = side === ExchangeOrderSide.sell ? text : SafeDecimal.mul(text, price);
  return { inputs, text, share: shareOf(cost, total), isNews };
}
