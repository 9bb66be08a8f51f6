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

export interface AmountInputs {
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

interface AmountState {
  inputs?: AmountInputs;
  text: string;
  fraction: number;
  /** The share follows from something else than the slider, which has to move there. */
  mustMoveSlider: boolean;
}

export const initialAmountState: AmountState = { text: '', fraction: 0, mustMoveSlider: false };

/** A text for an input field: nothing rather than a 0. */
export const toInputText = (amount: DecimalInput, decimals: number): string => {
  const text = NumberCommonUtils.formatterDecimalToStr(amount, decimals);
  return text === '0' ? '' : text;
};

/** The nearest value within the bounds, whatever was typed. */
export function clamp(value: DecimalInput, min: number, max: number): number {
  const decimal = new SafeDecimal(value);
  if (!decimal.greaterThan(min)) return min;
  return decimal.greaterThan(max) ? max : decimal.toNumber();
}

export const fractionOfTotal = (cost: DecimalInput, total: DecimalInput): number =>
  isNonZeroNumber(total) ? clamp(SafeDecimal.div(cost, total), 0, 1) : 0;

export function amountAtSlider({
  slider,
  side,
  price,
  total,
  decimals,
}: Omit<AmountInputs, 'source' | 'followPrice'>): string {
  const cost = SafeDecimal.mul(slider, total);
  if (side === ExchangeOrderSide.sell) return toInputText(cost, decimals);
  return isNonZeroNumber(price) ? toInputText(cost.div(price), decimals) : '';
}

/**
 * Keeps an amount and its share of a balance in step. The control that the user touched last leads;
 * a new balance, side or price moves the slider and leaves the text.
 */
export function syncAmount(previous: AmountState, inputs: AmountInputs): AmountState {
  const { source, side, price, total } = inputs;
  const hasChanged = changesSince(previous.inputs, inputs);
  const isTouched = hasChanged(source, 'source');
  const hasOtherChange =
    hasChanged('side', 'total') || (inputs.followPrice && hasChanged('price', 'followPrice'));
  if (!isTouched && !hasOtherChange) return previous;

  let { text } = previous;
  if (isTouched) text = source === 'text' ? inputs.text : amountAtSlider(inputs);
  const mustMoveSlider = hasOtherChange
    ? isNonZeroNumber(total)
    : !isTouched && previous.mustMoveSlider;
  const cost = side === ExchangeOrderSide.sell ? text : SafeDecimal.mul(text, price);
  return { inputs, text, fraction: fractionOfTotal(cost, total), mustMoveSlider };
}
