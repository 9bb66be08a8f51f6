/*
 * Renders a button with a gradient behind its text, or behind a spinner while loading. `disable`
 * stops presses and drops the gradient. `loading` only swaps the content, so presses are still
 * passed on unless `disable` is set too.
 */
import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { GradientFill } from '../widgets/GradientFill';
import { ButtonText } from './ButtonText';
import { TouchableOpacity } from './TouchableOpacity';

interface GradientButtonProps {
  text: string;
  onPress: () => void;
  disable?: boolean;
  /**
   * The spinner replaces the text, so the `aria-label` keeps the button's name available
   * meanwhile.
   */
  loading?: boolean;
  /**
   * Goes to the inner box rather than the touchable, so a margin set here lies inside the touch
   * area.
   */
  style?: StyleProp<ViewStyle>;
}

export const GradientButton = ({
  text,
  onPress,
  disable = false,
  loading = false,
  style,
}: GradientButtonProps) => (
  <TouchableOpacity
    decides
    onPress={onPress}
    disabled={disable}
    aria-label={text}
    accessibilityState={{ disabled: disable, busy: loading }}
    touchViewStyle={styles.stretched}
  >
    <View style={[styles.box, style]}>
      {!disable && <GradientFill colors={['#FF8C5F', '#FF6261']} />}
      {loading ? (
        <ActivityIndicator size="small" color="#ffffff" />
      ) : (
        <ButtonText style={styles.text}>{text}</ButtonText>
      )}
    </View>
  </TouchableOpacity>
);

/**
 * `stretched` makes the inner gesture view stretch the box to its width, and `overflow` clips the
 * gradient to the round corners.
 */
const styles = StyleSheet.create({
  stretched: { flexDirection: 'column', alignItems: 'stretch' },
  // The button's grey background is visible only while the button is disabled and has no gradient.
  box: {
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 12,
    borderRadius: 5,
    overflow: 'hidden',
    backgroundColor: '#CCCCCC',
  },
  text: { fontSize: 15, fontWeight: 'bold', color: '#ffffff' },
});
