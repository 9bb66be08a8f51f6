import { TextInput, type TextInputHandle, type TextInputProps } from '@kestrelvane/ui_base';
import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { PText } from '../text/PText';
import { NumberInputParseValue } from './NumberInputParseValue';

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
  const [lastClean, setLastClean] = useState(value);
  const shown =
    value === lastClean ? value : NumberInputParseValue(value, supportNegative, precision);
  if (shown !== lastClean) {
    setLastClean(shown);
  }

  const edit = (text: string) => {
    const clean = NumberInputParseValue(text, supportNegative, precision);
    if (text !== shown && clean !== shown) {
      setLastClean(clean);
      onChanged(clean);
    }
  };

  return (
    <View style={[styles.container, style]}>
      <TextInput
        ref={field}
        value={shown}
        onChangeText={edit}
        keyboardType="numeric"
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
    </View>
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
