import {
  type DecimalInput,
  ExchangeOrderSide,
  type FormFigure,
  isNonZeroNumber,
  NumberCommonUtils,
  SafeDecimal,
} from '@kestrelvane/trade_lib';
import type { EditSource } from '../shared/InvestState';
import { changesSince, isEditedSince } from './useDerivedState';

export interface AmountInputs {
  source: EditSource;
  text: string;
  /** The slider's position, from 0 to 1. */
  slider: number;
  /**
   * The side of the order. The amount of a purchase is in base coins and its balance in quote
   * coins; for a sale both are in base coins.
   */
  side: ExchangeOrderSide;
  price: FormFigure;
  /** The balance, which the user selects by moving the slider to its end. */
  total: FormFigure;
  decimals: number;
  /** Whether a new price moves the slider. */
  followPrice: boolean;
}

interface AmountState {
  inputs?: AmountInputs;
  text: string;
  fraction: number;
  /**
   * Whether the slider has to move to `fraction`, because the balance, side or price has changed.
   */
  mustMoveSlider: boolean;
}

export const initialAmountState: AmountState = { text: '', fraction: 0, mustMoveSlider: false };

/** Formats an amount for an input field, which stays empty for 0. */
export const toInputText = (amount: DecimalInput, decimals: number): string => {
  const text = NumberCommonUtils.formatterDecimalToStr(amount, decimals);
  return text === '0' ? '' : text;
};

/** The nearest value within the bounds; `min` for an invalid input. */
export function clamp(value: DecimalInput, min: number, max: number): number {
  const decimal = new SafeDecimal(value);
  const isAboveMin = decimal.greaterThan(min);
  if (!isAboveMin) return min;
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
 * Keeps an amount and its fraction of a balance in sync. The control that the user changed last
 * determines the other one. A new balance, side or price moves the slider and keeps the text.
 */
export function syncAmount(previous: AmountState, inputs: AmountInputs): AmountState {
  const { source, side, price, total } = inputs;
  const hasChanged = changesSince(previous.inputs, inputs);
  const isEdited = isEditedSince(previous.inputs, inputs);
  const hasOtherChange =
    hasChanged('side', 'total') || (inputs.followPrice && hasChanged('price', 'followPrice'));
  if (!isEdited && !hasOtherChange) return previous;

  let { text } = previous;
  if (isEdited) text = source === 'text' ? inputs.text : amountAtSlider(inputs);
  const mustMoveSlider = hasOtherChange && isNonZeroNumber(total);
  const cost = side === ExchangeOrderSide.sell ? text : SafeDecimal.mul(text, price);
  return { inputs, text, fraction: fractionOfTotal(cost, total), mustMoveSlider };
}
