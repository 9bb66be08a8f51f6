import { ExchangeOrderSide, isNonZeroNumber, SafeDecimal } from '@kestrelvane/trade_lib';
import {
  type AmountInputs,
  amountAtSlider,
  clamp,
  fractionOfTotal,
  toInputText,
} from '../textAndSlider/syncAmount';
import { changesSince } from '../textAndSlider/useDerivedState';

/** Nobody tells which control was touched: the one whose figure has changed leads. */
interface SyncState<Inputs> {
  inputs?: Inputs;
  text: string;
  value: number;
  /** The slider stays where the user put it. */
  isSliderLeading: boolean;
}

export const initialSyncState = { text: '', value: 0, isSliderLeading: false };

type OrderInputs = Omit<AmountInputs, 'source' | 'followPrice'>;

/**
 * An amount and its share of a balance. Without a balance or a price the slider stands for nothing,
 * but a typed amount stays: on its way to 0.5, a price is 0.
 */
export function syncOrderAmount(
  previous: SyncState<OrderInputs>,
  inputs: OrderInputs,
): SyncState<OrderInputs> {
  const { side, price, total } = inputs;
  const hasChanged = changesSince(previous.inputs, inputs);
  const isSliderMoved = hasChanged('slider');
  const isRepriced = hasChanged('side', 'price', 'total');
  if (!isSliderMoved && !isRepriced && !hasChanged('text')) return previous;

  const isFunded = isNonZeroNumber(total) && isNonZeroNumber(price);
  let text = hasChanged('text') ? inputs.text : previous.text;
  if (isSliderMoved) text = isFunded ? amountAtSlider(inputs) : '';
  const cost = side === ExchangeOrderSide.buy ? SafeDecimal.mul(text, price) : text;
  return {
    inputs,
    text,
    value: fractionOfTotal(cost, total),
    isSliderLeading: isSliderMoved && !isRepriced,
  };
}

interface RangeInputs {
  text: string;
  slider: number;
  min: number;
  max: number;
  percentMode: boolean;
  decimals: number;
}

/** A figure within a range. */
export function syncOrderValue(
  previous: SyncState<RangeInputs>,
  inputs: RangeInputs,
): SyncState<RangeInputs> {
  const { slider, min, max, percentMode, decimals } = inputs;
  const hasChanged = changesSince(previous.inputs, inputs);
  const isSliderMoved = hasChanged('slider');
  const hasNewRange = hasChanged('min', 'max', 'percentMode');
  if (!isSliderMoved && !hasNewRange && !hasChanged('text')) return previous;

  const percent = percentMode ? 100 : 1;
  let text = hasChanged('text') ? inputs.text : previous.text;
  if (isSliderMoved)
    text = toInputText(SafeDecimal.mul(clamp(slider, min, max), percent), decimals);
  return {
    inputs,
    text,
    value: clamp(SafeDecimal.div(text, percent), min, max),
    isSliderLeading: isSliderMoved && !hasNewRange,
  };
}
