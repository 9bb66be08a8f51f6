import { TextInput, type TextInputHandle, type TextInputProps } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react';
import {
  type StyleProp,
  StyleSheet,
  type TextInputChangeEvent,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';
import { PText } from '../text/PText';
import { FittingRow } from '../widgets/FittingRow';
import { FieldArea } from './FieldArea';
import {
  NumberInputParseValue,
  parsePastedNumber,
  parseTypedNumber,
  plainNumberCharacters,
} from './NumberInputParseValue';
import { SIGNED_KEYBOARD } from './signedKeyboard';

export interface NumberInputHandle {
  clear(): void;
  requestFocus(): void;
}

export interface NumberInputProps {
  ref?: Ref<NumberInputHandle>;
  value?: string;
  onChanged: (text: string) => void;
  /** The maximum number of decimals; unlimited if absent. */
  precision?: number;
  supportNegative?: boolean;
  /** Properties of the inner `TextInput`. They override those that this component sets. */
  inputProps: TextInputProps;
  style?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  rightText?: string;
  rightTextStyle?: StyleProp<TextStyle>;
  suffixText?: string;
  suffixTextStyle?: StyleProp<TextStyle>;
  onFocus?: () => void;
  onBlur?: () => void;
  autoFocus?: boolean;
}

/**
 * Numbers are reported without a mark that the user has yet to complete: "300." as "300", "-" as
 * "".
 */
const withoutUnfinishedMark = (text: string) => text.replace(/^-$|\.$/, '');

interface ShownNumber {
  /** The value that the form has set, or that was reported to it. */
  value: string;
  precision?: number;
  text: string;
}

interface UserInput {
  /** The field's text before the app corrects it. */
  text: string;
  /** The same text with a space in place of each decimal mark that does nothing. */
  number: string;
}

/**
 * Returns the new `number` if a single key has changed the last input into `text`. The key may also
 * delete a character or replace selected ones. Returns undefined for a pasted text.
 */
const addKey = (last: UserInput, text: string, caret: number): string | undefined => {
  const start = Math.max(caret - 1, 0);
  const end = last.text.length - (text.length - caret);
  const isOneKey =
    start <= end &&
    last.text.startsWith(text.slice(0, start)) &&
    last.text.endsWith(text.slice(caret));
  if (!isOneKey) return undefined;
  const before = last.number.slice(0, start);
  const after = last.number.slice(end);
  const key = text.slice(start, caret);
  // While a number has a decimal point, another mark does nothing. If it moved the point, a slip
  // could make the number 1,000 times larger.
  const hasPoint = /[.,]/.test(before + after);
  return before + (hasPoint ? key.replace(/[.,]/, ' ') : key) + after;
};

export const NumberInput = ({
  ref,
  value = '',
  onChanged,
  precision,
  supportNegative = false,
  inputProps,
  style,
  inputStyle,
  rightText,
  rightTextStyle,
  suffixText,
  suffixTextStyle,
  onFocus,
  onBlur,
  autoFocus,
}: NumberInputProps) => {
  const field = useRef<TextInputHandle>(null);
  useImperativeHandle(ref, () => ({
    clear: () => field.current?.clear(),
    requestFocus: () => field.current?.focus(),
  }));

  // The first value is shown as it is. Later values are cleaned like the user's input, but not
  // reported. A new `precision` cleans the value again, because a pair's decimals may load after
  // its price.
  const [shown, setShown] = useState<ShownNumber>({ value, precision, text: value });
  if (value !== shown.value || !Object.is(precision, shown.precision)) {
    // Without its decimal point, "0." would become 05 with the next key.
    const endsWithPoint = shown.text === `${value}.`;
    const text = NumberInputParseValue(value, supportNegative, precision);
    setShown({ value, precision, text: endsWithPoint ? shown.text : text });
  }

  // A busy phone passes on several keys at once, and React renders only after the last of them. So
  // each key changes the result of the one before, not what was rendered.
  const latest = useRef(shown);
  useLayoutEffect(() => {
    latest.current = shown;
  }, [shown]);
  /** Absent after a pasted text, because the next one may differ from it by a single character. */
  const typedInput = useRef<UserInput>(undefined);

  const edit = ({ nativeEvent }: TextInputChangeEvent) => {
    const last = latest.current;
    const input = plainNumberCharacters(nativeEvent.text);
    const caret = nativeEvent.selection?.end ?? input.length;
    // A fast key changes the last input rather than the shown text: phones ignore `value` until the
    // app has handled all keys, and browsers until an input method has composed its text.
    const { current: lastTyped } = typedInput;
    const isNextKey = lastTyped && Math.abs(input.length - lastTyped.text.length) === 1;
    const typed =
      addKey({ text: last.text, number: last.text }, input, caret) ??
      (isNextKey ? addKey(lastTyped, input, caret) : undefined);
    typedInput.current = typed === undefined ? undefined : { text: input, number: typed };
    const number = typed ?? input;
    if (input === last.text) return;
    const parse = typed === undefined ? parsePastedNumber : parseTypedNumber;
    const cleaned = parse(number, supportNegative, precision);
    // Without decimals the field still shows a typed decimal mark: dropping the mark at once would
    // turn "10,5" into 105.
    const isCut = precision === 0 && parse(number, supportNegative).startsWith(`${cleaned}.`);
    const text = isCut ? `${cleaned}.` : cleaned;
    const newValue = withoutUnfinishedMark(text);
    latest.current = { value: newValue, precision, text };
    setShown(latest.current);
    if (newValue !== last.value) onChanged(newValue);
  };

  return (
    <FieldArea field={field} style={[styles.container, style]}>
      <TextInput
        ref={field}
        value={shown.text}
        onChange={edit}
        keyboardType={supportNegative ? SIGNED_KEYBOARD : 'decimal-pad'}
        autoCapitalize="words"
        onFocus={onFocus}
        onBlur={onBlur}
        autoFocus={autoFocus}
        style={[styles.input, inputStyle]}
        {...inputProps}
      />
      {suffixText ? (
        <>
          <View style={[styles.separator, { backgroundColor: inputProps.placeholderTextColor }]} />
          <PText style={[styles.text, styles.suffix, suffixTextStyle]}>{suffixText}</PText>
        </>
      ) : null}
      {rightText ? (
        // The key makes the row measure another text, which may fit.
        <FittingRow key={rightText}>
          <PText style={[styles.text, rightTextStyle]}>{rightText}</PText>
        </FittingRow>
      ) : null}
    </FieldArea>
  );
};

const styles = StyleSheet.create({
  container: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    height: 35,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 5,
  },
  // `minWidth: 0` lets the field shrink, since browsers give text fields a minimum width.
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, fontSize: 12 },
  separator: { width: 1, height: 8, marginRight: 4 },
  text: { fontSize: 12, fontWeight: 'bold' },
  suffix: { minWidth: 40 },
});
