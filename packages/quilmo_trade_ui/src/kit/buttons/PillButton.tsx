/*
 * Draws a text button that shares its row with a sibling and takes its colours from the parent.
 * `disabled` blocks presses and is announced, but leaves the colours alone, so the parent must
 * pick a greyed fill itself.
 */
import { type ColorValue, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { ButtonText } from './ButtonText';
import { TouchableOpacity } from './TouchableOpacity';

interface PillButtonProps {
  text: string;
  onPress: () => void;
  disabled?: boolean;
  fill: ColorValue;
  textStyle: StyleProp<TextStyle>;
  /**
   * From 23 up, half the height of 46, the ends are fully round, so 42 and 50 look alike.
   */
  borderRadius: number;
}

/** One of two equal buttons in a row. */
export const PillButton = ({
  text,
  onPress,
  disabled,
  fill,
  textStyle,
  borderRadius,
}: PillButtonProps) => (
  <TouchableOpacity
    decides
    onPress={onPress}
    disabled={disabled}
    accessibilityState={{ disabled }}
    style={[styles.pill, { borderRadius, backgroundColor: fill }]}
  >
    <ButtonText style={textStyle}>{text}</ButtonText>
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  pill: {
    flex: 1,
    height: 46,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
  },
});
