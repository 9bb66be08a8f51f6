/*
 * Presets LabelInput with the tall size, no step buttons and the colours of the current theme. The
 * fixed properties follow the passed ones, so callers can't override them. The border changes its
 * colour with the focus of the text field, which is tracked here.
 */
import { useColours, useTheme } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { LabelInput, type LabelInputProps } from './LabelInput';

export interface LabelInput2Props
  extends Pick<
    LabelInputProps,
    | 'value'
    | 'onTextChanged'
    | 'label'
    | 'tintColor'
    | 'precision'
    | 'supportNegative'
    | 'tip'
    | 'tag'
    | 'tagWrapStyle'
    | 'onSelectTagIndex'
    | 'renderSuffixView'
    | 'textInputProps'
    | 'autoFocus'
    | 'onFocus'
    | 'onBlur'
  > {
  /** The background of the label, which has to match what the field lies on. */
  labelBG?: string;
  /**
   * Comes after the preset corners and border width, so it can replace them.
   */
  style?: StyleProp<ViewStyle>;
}

/** The number field of the forms that create or change a bot. */
export const LabelInput2 = ({
  labelBG,
  tintColor,
  style,
  onFocus,
  onBlur,
  ...props
}: LabelInput2Props) => {
  const theme = useTheme();
  const colours = useColours();
  // Serves only the border: a `tintColor` goes first, then `textFaint` while focused, else `edge`.
  const [isFocused, setFocused] = useState(false);
  return (
    <LabelInput
      {...props}
      theme={theme}
      size="max"
      hideFixBar
      backgroundColor={colours.surface}
      containerStyle={[styles.container, style]}
      labelStyle={{
        color: tintColor ?? colours.textFaint,
        backgroundColor: labelBG ?? colours.surface,
      }}
      textStyle={{ fontSize: 13, color: colours.text }}
      borderColor={tintColor ?? (isFocused ? colours.textFaint : colours.edge)}
      onFocus={() => {
        setFocused(true);
        onFocus?.();
      }}
      onBlur={() => {
        setFocused(false);
        onBlur?.();
      }}
    />
  );
};

const styles = StyleSheet.create({
  container: { borderRadius: 12, borderWidth: 0.5 },
});
