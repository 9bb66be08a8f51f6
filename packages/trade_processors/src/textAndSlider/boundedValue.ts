import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { EditSource } from '../shared/InvestState';
import { clamp, writeAmount } from './share';
import { changesSince } from './useDerivedState';

interface BoundedInputs {
  source: EditSource;
  text: string;
  slider: number;
  min: number;
  max: number;
  /** The text is in percent, the value a fraction. */
  percentMode: boolean;
  /** Decimals of the text. */
  decimals: number;
}

interface HeldValue {
  inputs?: BoundedInputs;
  text: string;
  value: number;
}

export const noValue: HeldValue = { text: '', value: 0 };

/** Keeps a typed figure and a slider in step, where the slider spans a range and no balance. */
export function followValue(held: HeldValue, inputs: BoundedInputs): HeldValue {
  const { source, min, max, percentMode, decimals } = inputs;
  const hasChanged = changesSince(held.inputs, inputs);
  const isTouched = hasChanged(source, 'source');
  if (!isTouched && !hasChanged('min', 'max', 'percentMode')) return held;

  const percent = percentMode ? 100 : 1;
  if (isTouched && source === 'slider') {
    const value = clamp(inputs.slider, min, max);
    return { inputs, value, text: writeAmount(SafeDecimal.mul(value, percent), decimals) };
  }
  const text = isTouched ? inputs.text : held.text;
  return { inputs, text, value: clamp(SafeDecimal.div(text, percent), min, max) };
}
