import { SafeDecimal } from '@kestrelvane/trade_lib';
import type { EditSource } from '../shared/InvestState';
import { clamp, toInputText } from './syncAmount';
import { changesSince, isEditedSince } from './useDerivedState';

interface BoundedInputs {
  source: EditSource;
  text: string;
  slider: number;
  min: number;
  max: number;
  /** Whether the text is in percent, while the value is a fraction. */
  percentMode: boolean;
  decimals: number;
}

interface ValueState {
  inputs?: BoundedInputs;
  text: string;
  value: number;
}

export const initialValueState: ValueState = { text: '', value: 0 };

/** Keeps a text and a slider in sync, where the slider covers a range instead of a balance. */
export function syncValue(previous: ValueState, inputs: BoundedInputs): ValueState {
  const { source, min, max, percentMode, decimals } = inputs;
  const hasChanged = changesSince(previous.inputs, inputs);
  const isEdited = isEditedSince(previous.inputs, inputs);
  if (!isEdited && !hasChanged('min', 'max', 'percentMode')) return previous;

  const percent = percentMode ? 100 : 1;
  if (isEdited && source === 'slider') {
    const value = clamp(inputs.slider, min, max);
    return { inputs, value, text: toInputText(SafeDecimal.mul(value, percent), decimals) };
  }
  const text = isEdited ? inputs.text : previous.text;
  return { inputs, text, value: clamp(SafeDecimal.div(text, percent), min, max) };
}
