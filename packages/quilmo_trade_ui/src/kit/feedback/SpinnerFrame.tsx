import { Text, useStr } from '@kestrelvane/ui_base';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { ChasingDots } from './ChasingDots';
import { useIsLate } from './useIsLate';

const SPINNERS = { ChasingDots };

type SpinnerKind = keyof typeof SPINNERS;

export interface SpinnerFrameProps {
  style?: StyleProp<ViewStyle>;
  iconType?: SpinnerKind;
  size?: number;
  color: string;
  tipText?: string;
  tipStyle?: StyleProp<TextStyle>;
  isVisible?: boolean;
}

/**
 * Fills its parent with a spinner and a line of text below it. After a long wait the text says that
 * the app keeps trying: every screen with a spinner has to retry until it gets an answer.
 */
export const SpinnerFrame = ({
  style,
  iconType = 'ChasingDots',
  size,
  color,
  tipText,
  tipStyle,
  isVisible = true,
}: SpinnerFrameProps) => {
  const str = useStr();
  const isLate = useIsLate(isVisible);
  const tip = isLate ? str('loading_takes_long') : tipText;
  const Spinner = SPINNERS[iconType];
  return (
    <View style={[styles.frame, style]}>
      {isVisible && <Spinner size={size || 40} color={color} />}
      {isVisible && tip ? <Text style={[styles.tip, { color }, tipStyle]}>{tip}</Text> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  // Not `flex: 1`, which in browsers would override a height that the parent sets in `style`.
  frame: { flexGrow: 1, flexShrink: 1, alignItems: 'center', justifyContent: 'center' },
  tip: { marginTop: 15, fontSize: 12, textAlign: 'center' },
});
