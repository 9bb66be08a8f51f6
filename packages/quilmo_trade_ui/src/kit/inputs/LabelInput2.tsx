import { useTheme } from '@kestrelvane/ui_base';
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
  const [isFocused, setFocused] = useState(false);
  return (
    <LabelInput
      {...props}
      theme={theme}
      size="max"
      hideFixBar
      backgroundColor={theme.c_FFFFFF_5}
      containerStyle={[styles.container, style]}
      labelStyle={{
        color: tintColor ?? theme.c_AEB2BD_1,
        backgroundColor: labelBG ?? theme.c_FFFFFF_5,
      }}
      textStyle={{ fontSize: 13, color: theme.c_292C33_1 }}
      borderColor={tintColor ?? (isFocused ? theme.c_AEB2BD_1 : theme.c_DBDEE6_1)}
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
