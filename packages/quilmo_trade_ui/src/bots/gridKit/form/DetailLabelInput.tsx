import type { TextInputProps, ThemeData } from '@kestrelvane/ui_base';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { HelpTip } from '../../../kit/inputs/HelpBadge';
import { LabelInput } from '../../../kit/inputs/LabelInput';
import { DashLine } from '../../../kit/text/DashLine';
import { PText } from '../../../kit/text/PText';

export interface DetailLabelInputProps {
  theme: ThemeData;
  value: string;
  onTextChanged: (text: string) => void;
  /** Digits behind the point. */
  precision: number;
  label: string;
  labelBG?: string;
  tip?: HelpTip;
  /** Colours the frame and the label, for instance while the figure is refused. */
  tintColor?: string;
  inputStyle?: StyleProp<ViewStyle>;
  textInputProps?: TextInputProps;
  /** Takes the place of the line of detail. */
  bottomView?: ReactNode;
  activeBottomTitle?: string;
  activeBottomDesc?: string;
  inactiveBottomTitle?: string;
  inactiveBottomDesc?: string;
}

/** A framed number field with a line below that says what its figure means. */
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
  bottomView,
  activeBottomTitle,
  activeBottomDesc,
  inactiveBottomTitle,
  inactiveBottomDesc,
}: DetailLabelInputProps) => {
  const [isFocused, setFocused] = useState(false);
  const [title, desc] = value
    ? [activeBottomTitle, activeBottomDesc]
    : [inactiveBottomTitle, inactiveBottomDesc];
  const detail = [styles.detail, { color: value ? theme.c_292C33_1 : theme.c_AEB2BD_1 }];
  const frameColour = tintColor ?? (isFocused ? theme.c_AEB2BD_1 : theme.c_DBDEE6_1);
  return (
    <View style={[styles.frame, { borderColor: frameColour }]}>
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
        labelStyle={{ color: tintColor ?? theme.c_AEB2BD_1 }}
        textStyle={[styles.inputText, { color: theme.c_292C33_1 }]}
        textInputProps={{ selectionColor: theme.quilmo, ...textInputProps }}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
      />
      <DashLine lineWidth={1} color={theme.c_DBDEE6_1} backgroundColor={labelBG} />
      {bottomView ?? (
        <View style={styles.bottom}>
          <PText style={detail}>{title}</PText>
          <PText style={detail}>{desc}</PText>
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { borderWidth: 0.5, borderRadius: 12 },
  input: { borderWidth: 0 },
  inputText: { fontSize: 13 },
  bottom: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 34,
    paddingHorizontal: 12,
    paddingVertical: 6,
  },
  detail: { fontSize: 12 },
});
