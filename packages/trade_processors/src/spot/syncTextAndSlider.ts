import { ExchangeOrderSide, isNonZeroNumber, SafeDecimal } from '@kestrelvane/trade_lib';
import {
  type AmountInputs,
  amountAtSlider,
  clamp,
  fractionOfTotal,
  toInputText,
} from '../textAndSlider/syncAmount';
import { changesSince } from '../textAndSlider/useDerivedState';

/**
 * The state of a text field and its slider. Callers don't say which of the two the user has
 * changed, so the inputs are compared with those of the last render: the changed one determines the
 * other.
 */
interface SyncState<Inputs> {
  /** The inputs of the last render. */
  inputs?: Inputs;
  text: string;
  sliderPosition: number;
  /** Whether the user moved the slider last. Then it must stay where it is. */
  isSliderLeading: boolean;
}

export const initialSyncState = { text: '', sliderPosition: 0, isSliderLeading: false };

type OrderInputs = Omit<AmountInputs, 'source' | 'followPrice'>;

/**
 * Keeps an amount and its fraction of a balance in sync. Without a balance or a price, a moved
 * slider clears the amount. An amount that the user has typed stays, since the price is 0 for a
 * moment while the user types "0.5".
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
    sliderPosition: fractionOfTotal(cost, total),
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

/** Keeps a text and a slider in sync, where the slider covers a range from `min` to `max`. */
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
  if (isSliderMoved) {
    text = toInputText(SafeDecimal.mul(clamp(slider, min, max), percent), decimals);
  }
  return {
    inputs,
    text,
    sliderPosition: clamp(SafeDecimal.div(text, percent), min, max),
    isSliderLeading: isSliderMoved && !hasNewRange,
  };
}
