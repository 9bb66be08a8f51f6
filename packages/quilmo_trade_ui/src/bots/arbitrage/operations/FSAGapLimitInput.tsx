import { type ExchangeOrder, SafeDecimal } from '@kestrelvane/trade_lib';
import { useColours, useStr } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useState } from 'react';
import { CustomInput } from '../../../kit/inputs/CustomInput';
import { SIGNED_KEYBOARD } from '../../../kit/inputs/signedKeyboard';
import { gapObjection, gapText, longestGapText, loosestLimit } from '../gapLimit';
import { currentLimit } from '../priceGap';

export interface FSAGapLimitInputHandle {
  /** In per cent; the word for the loosest limit has become a figure. */
  readonly textValue: string;
  readonly investError: string | undefined;
  reset(): void;
}

interface FSAGapLimitInputProps {
  ref: Ref<FSAGapLimitInputHandle>;
  order: ExchangeOrder;
  /** What the field proposes until the user has touched it; otherwise the bot's own limit. */
  gapValue?: string;
  /** The bot is about to open more. */
  isAdding?: boolean;
  onFilled?: (isFilled: boolean) => void;
}

/** The field for the price gap that a bot waits for. */
export const FSAGapLimitInput = ({
  ref,
  order,
  gapValue,
  isAdding,
  onFilled,
}: FSAGapLimitInputProps) => {
  const $st = useStr();
  const { edge } = useColours();
  const max = $st('fsa_gap_limit_max');
  const [typed, setTyped] = useState<string>();
  const text = typed ?? gapValue ?? currentLimit(order)?.toFixed() ?? '';
  const error = text === max ? undefined : gapObjection(text, $st);

  const change = (next: string) => {
    // The keyboards of many countries have a comma in place of the point.
    setTyped(next.replace(',', '.'));
    onFilled?.(next !== '');
  };
  useImperativeHandle(ref, () => ({
    textValue: text === max ? loosestLimit(order, isAdding) : text,
    investError: error,
    reset: () => change(''),
  }));

  const isFull = text !== max && text.length >= longestGapText(text);
  const value = text === max ? max : gapText(new SafeDecimal(text));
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
        maxLength: isFull ? text.length : undefined,
        selectTextOnFocus: text === max,
        keyboardType: SIGNED_KEYBOARD,
      }}
    />
  );
};
