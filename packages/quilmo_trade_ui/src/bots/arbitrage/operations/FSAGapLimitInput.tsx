import { type ExchangeOrder, SafeDecimal, unsignedPercent } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useState } from 'react';
import { CustomInput } from '../../../kit/inputs/CustomInput';
import { plainNumberCharacters } from '../../../kit/inputs/NumberInputParseValue';
import { SIGNED_KEYBOARD } from '../../../kit/inputs/signedKeyboard';
import { gapValidationError, maxGapTextLength } from '../gapInput';
import { currentLimit, loosestLimit } from '../gapLimit';

export interface FSAGapLimitInputHandle {
  /**
   * The entered price gap limit, in per cent. For the word "Max", the number that it stands for.
   */
  readonly textValue: string;
  /** Whether the user has entered the word "Max". */
  readonly isMax: boolean;
  readonly investError: string | undefined;
  reset(): void;
}

interface FSAGapLimitInputProps {
  ref: Ref<FSAGapLimitInputHandle>;
  order: ExchangeOrder;
  /** The text that the field starts with. By default, the bot's present price gap limit. */
  gapValue?: string;
  /**
   * Whether the user is adding to the bot's position. This decides which limit the word "Max"
   * stands for.
   */
  isAdding?: boolean;
  /** Called on each input. `isFilled` is false for an empty field. */
  onFilledChanged?: (isFilled: boolean) => void;
}

export const FSAGapLimitInput = ({
  ref,
  order,
  gapValue,
  isAdding,
  onFilledChanged,
}: FSAGapLimitInputProps) => {
  const $st = useStr();
  const { edge } = useColours();
  const max = $st('fsa_gap_limit_max');
  const [input, setInput] = useState<string>();
  const text = input ?? gapValue ?? currentLimit(order)?.toFixed() ?? '';
  const isMax = text === max;
  const error = isMax ? undefined : gapValidationError(text, $st);

  const change = (nextInput: string) => {
    // The number keyboards of many countries have a comma instead of the decimal point.
    setInput(plainNumberCharacters(nextInput).replace(',', '.'));
    onFilledChanged?.(nextInput !== '');
  };
  useImperativeHandle(ref, () => ({
    textValue: isMax ? loosestLimit(order, isAdding) : text,
    isMax,
    investError: error,
    reset: () => change(''),
  }));

  const isAtMaxLength = !isMax && text.length >= maxGapTextLength(text);
  const value = isMax ? max : unsignedPercent(new SafeDecimal(text));
  return (
    <CustomInput
      label={error ?? $st('fsa_order_status_step_bottom_1', { direction: '', value })}
      value={text}
      onTextChanged={change}
      borderColor={edge}
      exception={error !== undefined}
      tag={[` ${max} `]}
      onSelectTagIndex={() => change(max)}
      inputProps={{
        maxLength: isAtMaxLength ? text.length : undefined,
        selectTextOnFocus: isMax,
        keyboardType: SIGNED_KEYBOARD,
      }}
    />
  );
};
