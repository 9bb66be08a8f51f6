import { useColours } from '@kestrelvane/ui_base';
import type { PropsWithChildren, ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DashLine } from '../../../kit/text/DashLine';
import { PText } from '../../../kit/text/PText';

/**
 * The texts below an input field: the `active` ones while the field has a value, and the `inactive`
 * ones while it is empty.
 */
export interface FieldDetail {
  /** Shown below the field instead of the texts. */
  bottomView?: ReactNode;
  activeBottomTitle?: string;
  activeBottomDesc?: string;
  inactiveBottomTitle?: string;
  inactiveBottomDesc?: string;
}

interface DetailFrameProps extends PropsWithChildren<FieldDetail> {
  value: string;
  isFocused: boolean;
  /** The colour of the frame, for instance a warning colour while the value is invalid. */
  tintColor?: string;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
}

export const DetailFrame = ({
  value,
  isFocused,
  tintColor,
  backgroundColor,
  style,
  bottomView,
  activeBottomTitle,
  activeBottomDesc,
  inactiveBottomTitle,
  inactiveBottomDesc,
  children,
}: DetailFrameProps) => {
  const colours = useColours();
  const [title, desc] = value
    ? [activeBottomTitle, activeBottomDesc]
    : [inactiveBottomTitle, inactiveBottomDesc];
  const detail = [styles.detail, { color: value ? colours.text : colours.textFaint }];
  const frameColour = tintColor ?? (isFocused ? colours.textFaint : colours.edge);
  return (
    <View style={[styles.frame, { borderColor: frameColour }, style]}>
      {children}
      <DashLine
        lineWidth={1}
        color={colours.edge}
        backgroundColor={backgroundColor ?? colours.surface}
      />
      <View style={styles.bottom}>
        {bottomView ?? (
          <>
            <PText style={detail}>{title}</PText>
            <PText style={[detail, styles.desc]}>{desc}</PText>
          </>
        )}
      </View>
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { borderWidth: 0.5, borderRadius: 12 },
  bottom: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 34,
    paddingHorizontal: 12,
    paddingVertical: 6,
    columnGap: 12,
  },
  detail: { fontSize: 12 },
  desc: { flexShrink: 1, textAlign: 'right' },
});
