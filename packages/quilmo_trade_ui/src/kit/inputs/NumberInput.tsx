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

/**
 * Whether one key has turned `text` into `input`, rather than a pasted text: the character before
 * the caret is the only new one. It may replace selected ones.
 */
const isTypedInto = (text: string, input: string, caret: number) => {
  const before = input.slice(0, Math.max(caret - 1, 0));
  const after = input.slice(caret);
  return (
    text.length >= before.length + after.length && text.startsWith(before) && text.endsWith(after)
  );
};

interface ShownNumber {
  /** The value that the form has set, or that was reported to it. */
  value: string;
  precision?: number;
  text: string;
  /**
   * The user's input with all its marks and surplus decimals, which became `text`. Absent as long as
   * the decimal point is that of a pasted number, or of one that the form has set.
   */
  fullInput?: string;
}

/**
 * Adds the user's last key to their full input. The field shows "1,234" as 1.234, since only the
 * next mark tells that the comma groups digits: "1,234.5".
 */
const extendFullInput = ({ text, fullInput }: ShownNumber, input: string, lastInput: string) => {
  // The decimal point of a value that the form has set is certain: commas behind it are slips.
  if (fullInput === undefined) {
    return input.replace(/\..*/, (decimals) => decimals.replace(/,/g, ''));
  }
  const start = input.slice(0, -1);
  const isKeyAtEnd = start !== '' && (start === text || start === lastInput);
  return isKeyAtEnd ? fullInput + input.slice(-1) : input;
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
    setShown(endsWithPoint ? { ...shown, value, precision } : { value, precision, text });
  }

  // A busy phone passes on several keys at once, and React renders only after the last of them. So
  // each key changes the result of the one before, not what was rendered.
  const latest = useRef(shown);
  useLayoutEffect(() => {
    latest.current = shown;
  }, [shown]);
  const lastInput = useRef('');

  const edit = ({ nativeEvent }: TextInputChangeEvent) => {
    const last = latest.current;
    const { text } = last;
    const input = plainNumberCharacters(nativeEvent.text);
    const caret = nativeEvent.selection?.end ?? input.length;
    // A fast key changes the last input rather than `text`: phones ignore `value` until the app has
    // handled all keys, and browsers until an input method has composed its text.
    const isNextKey = Math.abs(input.length - lastInput.current.length) === 1;
    const isTyped =
      isTypedInto(text, input, caret) ||
      (isNextKey && isTypedInto(lastInput.current, input, caret));
    const fullInput = isTyped ? extendFullInput(last, input, lastInput.current) : undefined;
    lastInput.current = input;
    if (input === text) return;
    const parse = isTyped ? parseTypedNumber : parsePastedNumber;
    const number = fullInput ?? input;
    const cleaned = parse(number, supportNegative, precision);
    // Without decimals the field still shows a typed decimal mark: dropping the mark at once would
    // turn "10,5" into 105.
    const hasMark = precision === 0 && parse(number, supportNegative).includes('.');
    const newText = hasMark && cleaned ? `${cleaned}.` : cleaned;
    const newValue = withoutUnfinishedMark(newText);
    const keepsPoint = last.fullInput === undefined && text.includes('.');
    latest.current = {
      value: newValue,
      precision,
      text: newText,
      fullInput: keepsPoint ? undefined : fullInput,
    };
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
