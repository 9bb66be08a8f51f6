import type { ThemeData } from '@kestrelvane/ui_base';
import { StyleSheet } from 'react-native';
import { NumberInput, type NumberInputProps } from './NumberInput';

interface BasicInputProps
  extends Pick<
    NumberInputProps,
    | 'value'
    | 'onChanged'
    | 'precision'
    | 'suffixText'
    | 'style'
    | 'inputStyle'
    | 'rightText'
    | 'rightTextStyle'
  > {
  theme: ThemeData;
  placeholder?: string;
}

/** A bordered number field with its unit behind it. */
export const BasicInput = ({
  theme,
  placeholder,
  style,
  inputStyle,
  ...props
}: BasicInputProps) => (
  <NumberInput
    {...props}
    style={[
      styles.container,
      { backgroundColor: theme.windowBackground, borderColor: theme.inputBorderColor },
      style,
    ]}
    inputStyle={[styles.text, { color: theme.colorTextAccent }, inputStyle]}
    suffixTextStyle={[styles.suffix, { color: theme.colorText5 }]}
    inputProps={{
      selectionColor: theme.quilmo,
      placeholder,
      // The placeholder is the field's name, too: without a name, the screen readers of phones read
      // only the number of a filled field.
      'aria-label': placeholder,
      placeholderTextColor: theme.colorText5,
    }}
  />
);

const styles = StyleSheet.create({
  container: { height: 40 },
  text: { fontSize: 13 },
  suffix: { minWidth: 45, textAlign: 'right', fontSize: 13, fontWeight: 'normal' },
});
