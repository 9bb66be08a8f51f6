/*
 * Draws a button with a gradient behind its title. While loading, it takes no presses and shows a
 * spinner instead of the title.
 */
import { DecidingPressable } from '@kestrelvane/quilmo_trade_ui';
import { Text } from '@kestrelvane/ui_base';
import { useId } from 'react';
import { ActivityIndicator, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Defs, LinearGradient, Rect, Stop, Svg } from 'react-native-svg';

interface SignButtonProps {
  /**
   * Applied after the button's own style, so it can override height or margins.
   */
  style?: StyleProp<ViewStyle>;
  loading?: boolean;
  /**
   * Doubles as the accessibility label, so screen readers can still name the button when the
   * spinner has replaced the text.
   */
  title: string;
  onPress: () => void;
}

export const SignButton = ({ style, loading = false, title, onPress }: SignButtonProps) => {
  // Links the rectangle's fill to the gradient. A separate ID for each button keeps several of
  // them from sharing one definition.
  const gradient = useId();
  return (
    <DecidingPressable
      style={[styles.button, style]}
      role="button"
      aria-label={title}
      accessibilityState={{ disabled: loading, busy: loading }}
      disabled={loading}
      onPress={onPress}
    >
      <Svg style={StyleSheet.absoluteFill} width="100%" height="100%">
        <Defs>
          <LinearGradient id={gradient}>
            <Stop offset="0" stopColor="#5793F1" />
            <Stop offset="1" stopColor="#2D71DA" />
          </LinearGradient>
        </Defs>
        <Rect width="100%" height="100%" fill={`url(#${gradient})`} />
      </Svg>
      {loading ? <ActivityIndicator color="#FFFFFF" /> : <Text style={styles.title}>{title}</Text>}
    </DecidingPressable>
  );
};

/**
 * Without the hidden overflow, the square corners of the gradient would cover the rounded ones.
 */
const styles = StyleSheet.create({
  button: {
    height: 50,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: 5,
  },
  title: { fontSize: 15, fontWeight: 'bold', color: '#FFFFFF' },
});
