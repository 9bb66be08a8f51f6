/*
 * Puts a labelled text field into a frame that shows detail texts below it. The focus state is
 * held here because the field reports focus and blur while the frame needs them for its border
 * colour. A tint colours border and label together; without one, the label is faint and the border
 * follows the focus.
 */
import { coloursOf, type TextInputProps, type ThemeData } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import type { HelpTip } from '../../../kit/inputs/HelpBadge';
import { LabelInput } from '../../../kit/inputs/LabelInput';
import { DetailFrame, type FieldDetail } from './DetailFrame';

interface DetailLabelInputProps extends FieldDetail {
  theme: ThemeData;
  value: string;
  onTextChanged: (text: string) => void;
  precision: number;
  label: string;
  /**
   * Also fills the background of the frame's dashed line, so that field and line match.
   */
  labelBG?: string;
  tip?: HelpTip;
  /** The colour of frame and label, for instance a warning colour while the value is invalid. */
  tintColor?: string;
  /**
   * Applied after the borderless style, so a border width given here would draw a second border
   * inside the frame.
   */
  inputStyle?: StyleProp<ViewStyle>;
  /**
   * Spread after the default selection colour, so a `selectionColor` in here replaces it.
   */
  textInputProps?: TextInputProps;
}

export const DetailLabelInput = ({
  theme,
  value,
  onTextChanged,
  precision,
  label,
  labelBG,
  tip,
  tintColor,
  inputStyle,
  textInputProps,
  ...detail
}: DetailLabelInputProps) => {
  const [isFocused, setFocused] = useState(false);
  const { text, textFaint } = coloursOf(theme);
  return (
    <DetailFrame
      {...detail}
      value={value}
      isFocused={isFocused}
      tintColor={tintColor}
      backgroundColor={labelBG}
    >
      <LabelInput
        theme={theme}
        size="max"
        hideFixBar
        label={label}
        tip={tip}
        value={value}
        precision={precision}
        onTextChanged={onTextChanged}
        backgroundColor={labelBG}
        containerStyle={[styles.input, inputStyle]}
        labelStyle={{ color: tintColor ?? textFaint }}
        textStyle={[styles.inputText, { color: text }]}
        textInputProps={{ selectionColor: theme.quilmo, ...textInputProps }}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
    </DetailFrame>
  );
};

const styles = StyleSheet.create({ input: { borderWidth: 0 }, inputText: { fontSize: 13 } });
