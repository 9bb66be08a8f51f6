import { ExchangeOrderSide, isNonZeroNumber, SafeDecimal } from '@kestrelvane/trade_lib';
import { amountAt, clamp, type ShareInputs, shareOf, writeAmount } from '../textAndSlider/share';
import { changesSince } from '../textAndSlider/useDerivedState';

/** Nobody tells which control was touched: the one whose figure has changed leads. */
interface Held<Inputs> {
  inputs?: Inputs;
  text: string;
  value: number;
  /** The slider stays where the user put it. */
  isSliderLeading: boolean;
}

export const nothingHeld = { text: '', value: 0, isSliderLeading: false };

type OrderInputs = Omit<ShareInputs, 'source' | 'followPrice'>;

/**
 * An amount and its share of a balance. Without a balance or a price the slider stands for nothing,
 * but a typed amount stays: on its way to 0.5, a price is 0.
 */
export function followOrderShare(held: Held<OrderInputs>, inputs: OrderInputs): Held<OrderInputs> {
  const { side, price, total } = inputs;
  const hasChanged = changesSince(held.inputs, inputs);
  const isSliderMoved = hasChanged('slider');
  const isRepriced = hasChanged('side', 'price', 'total');
  if (!isSliderMoved && !isRepriced && !hasChanged('text')) return held;

  const isFunded = isNonZeroNumber(total) && isNonZeroNumber(price);
  let text = hasChanged('text') ? inputs.text : held.text;
  if (isSliderMoved) text = isFunded ? amountAt(inputs) : '';
  const cost = side === ExchangeOrderSide.buy ? SafeDecimal.mul(text, price) : text;
  return {
    inputs,
    text,
    value: shareOf(cost, total),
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
export function followOrderValue(held: Held<RangeInputs>, inputs: RangeInputs): Held<RangeInputs> {
  const { slider, min, max, percentMode, decimals } = inputs;
  const hasChanged = changesSince(held.inputs, inputs);
  const isSliderMoved = hasChanged('slider');
  const isRangeNew = hasChanged('min', 'max', 'percentMode');
  if (!isSliderMoved && !isRangeNew && !hasChanged('text')) return held;

  const percent = percentMode ? 100 : 1;
  let text = hasChanged('text') ? inputs.text : held.text;
  if (isSliderMoved)
    text = writeAmount(SafeDecimal.mul(clamp(slider, min, max), percent), decimals);
  return {
    inputs,
    text,
    value: clamp(SafeDecimal.div(text, percent), min, max),
    isSliderLeading: isSliderMoved && !isRangeNew,
  };
}
