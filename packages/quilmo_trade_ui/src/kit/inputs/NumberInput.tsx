import { TextInput, type TextInputHandle, type TextInputProps, useStn } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { PText } from '../text/PText';
import { FieldArea } from './FieldArea';
import { NumberInputParseValue, withoutPastedGroups } from './NumberInputParseValue';
import { SIGNED_KEYBOARD } from './signedKeyboard';

export interface NumberInputHandle {
  clear(): void;
  requestFocus(): void;
}

export interface NumberInputProps {
  ref?: Ref<NumberInputHandle>;
  value?: string;
  onChanged: (text: string) => void;
  /** Digits behind the point; absent means any. */
  precision?: number;
  supportNegative?: boolean;
  /** Laid over every other property of the field. */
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

/** "300." and "-" are on their way to a figure: nobody but the field sees their last mark. */
const withoutLastMark = (text: string) => text.replace(/^-$|\.$/, '');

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

  // The owner's first value shows as it is; later ones are cleaned like typed text, unreported.
  // A pair's decimals may be known only after its price: then the field shows what was cut off.
  const [held, setHeld] = useState({ value, precision, shown: value });
  let { shown } = held;
  if (value !== held.value || !Object.is(precision, held.precision)) {
    shown = NumberInputParseValue(value, supportNegative, precision);
    setHeld({ value, precision, shown });
  }

  const groupsByCommas = useStn()(80_000, 0) === '80,000';
  const edit = (text: string) => {
    const isPasted = groupsByCommas && text.replace(',', '') !== shown;
    const figure = isPasted ? withoutPastedGroups(text) : text;
    const taken = NumberInputParseValue(figure, supportNegative, precision);
    // A whole number keeps a decimal mark to be seen: without it, "10,5" would become 105.
    const isCut = precision === 0 && NumberInputParseValue(figure, supportNegative).includes('.');
    const clean = isCut && taken ? `${taken}.` : taken;
    if (text === shown || clean === shown) return;
    const reported = withoutLastMark(clean);
    setHeld({ value: reported, precision, shown: clean });
    if (reported !== value) onChanged(reported);
  };

  return (
    <FieldArea field={field} style={[styles.container, style]}>
      <TextInput
        ref={field}
        value={shown}
        onChangeText={edit}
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
      {rightText ? <PText style={[styles.text, rightTextStyle]}>{rightText}</PText> : null}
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
  // Browsers give text fields a width of their own unless told otherwise.
  input: { flex: 1, minWidth: 0, height: '100%', padding: 0, fontSize: 12 },
  separator: { width: 1, height: 8, marginRight: 4 },
  text: { fontSize: 12, fontWeight: 'bold' },
  suffix: { minWidth: 40 },
});
