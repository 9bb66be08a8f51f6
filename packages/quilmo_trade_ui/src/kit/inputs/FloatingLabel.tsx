import { Text } from '@kestrelvane/ui_base';
import { Animated, type StyleProp, StyleSheet, type TextStyle } from 'react-native';
import { useAnimatedNumber } from '../hooks/useAnimatedNumber';

const AnimatedText = Animated.createAnimatedComponent(Text);

interface FloatingLabelProps {
  text: string;
  /**
   * Whether the label lies on the field's upper border, out of the way of the input, or inside the
   * field.
   */
  isRaised: boolean;
  /** The `top` of the label while the field is empty. */
  restingTop: number;
  /**
   * The maximum width of the label while the field is empty, so that it doesn't run below the
   * buttons beside the field.
   */
  restingWidth?: number;
  side?: 'left' | 'right';
  style: StyleProp<TextStyle>;
}

/** The visible label of a field. Screen readers read the field's `aria-label` instead. */
export const FloatingLabel = ({
  text,
  isRaised,
  restingTop,
  restingWidth,
  side = 'left',
  style,
}: FloatingLabelProps) => {
  const position = useAnimatedNumber(isRaised ? 1 : 0);
  const top = position.interpolate({ inputRange: [0, 1], outputRange: [restingTop, -8] });
  const fontSize = position.interpolate({ inputRange: [0, 1], outputRange: [13, 12] });
  return (
    <Animated.View aria-hidden style={[styles.line, { top }, side === 'right' && styles.right]}>
      <AnimatedText
        numberOfLines={1}
        style={[styles.label, style, { fontSize }, !isRaised && { maxWidth: restingWidth }]}
      >
        {text}
      </AnimatedText>
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  // Limits the label to the straight part of the border: a longer label would cover the field's
  // rounded corners.
  line: {
    position: 'absolute',
    left: 10,
    right: 10,
    alignItems: 'flex-start',
    pointerEvents: 'none',
  },
  right: { alignItems: 'flex-end' },
  label: { height: 16, lineHeight: 16 },
});
