/*
 * Draws a framed number field for an investment, with an optional warning and an extra view at the
 * end of the line. The text belongs to the caller; only the focus is held here.
 */
import { coloursOf, type ThemeData } from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { NumberInput } from '../../../kit/inputs/NumberInput';
import { enlargedWidth } from '../../../kit/text/enlargedWidth';
import { DetailFrame, type FieldDetail } from './DetailFrame';

interface LeverageInvestInputProps extends FieldDetail {
  theme: ThemeData;
  value: string;
  onChanged: (text: string) => void;
  /**
   * Serves as the input's accessible name, too, so it has to describe the field by itself.
   */
  placeholder: string;
  precision: number;
  suffixText?: string;
  /**
   * Applied after the field's own styles, so a colour given here replaces the theme's text colour.
   */
  inputStyle?: StyleProp<TextStyle>;
  /** A short warning beside the entered value. */
  rightText?: string;
  rightTextStyle?: StyleProp<TextStyle>;
  /** Shown at the end of the line, for instance the button that changes the leverage. */
  tagView?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/**
 * Props that aren't named here are collected in `detail` and go to `DetailFrame`. A new prop that
 * is meant for the input has to be named, or it ends up in the frame.
 */
export const LeverageInvestInput = ({
  theme,
  value,
  onChanged,
  placeholder,
  precision,
  suffixText,
  inputStyle,
  rightText,
  rightTextStyle,
  tagView,
  style,
  ...detail
}: LeverageInvestInputProps) => {
  const colours = coloursOf(theme);
  // Held here because `NumberInput` reports the focus, while the frame around it needs it.
  const [isFocused, setFocused] = useState(false);
  return (
    <DetailFrame {...detail} value={value} isFocused={isFocused} style={style}>
      <View style={styles.line}>
        <NumberInput
          value={value}
          onChanged={onChanged}
          precision={precision}
          suffixText={suffixText}
          suffixTextStyle={{ color: colours.text }}
          rightText={rightText}
          rightTextStyle={rightTextStyle}
          inputStyle={[styles.input, { color: colours.text }, inputStyle]}
          inputProps={{
            placeholder,
            placeholderTextColor: colours.textFaint,
            'aria-label': placeholder,
            selectionColor: colours.brand,
          }}
          onFocus={() => setFocused(true)}
          onBlur={() => setFocused(false)}
          style={styles.field}
        />
        {tagView}
      </View>
    </DetailFrame>
  );
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', height: 44 },
  field: { flex: 1, height: '100%', borderWidth: 0 },
  // On an enlarged page, a long number is more important than the warning beside it.
  input: { minWidth: enlargedWidth(68), fontSize: 13 },
});
