import type { Ref } from 'react';
import {
  type Insets,
  type TouchableOpacityProps as PlatformTouchableProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { TouchableOpacity } from 'react-native-gesture-handler';
import { isUnderThumb, reportPress } from '../presses/repeatPause';
import { gestureTouchableStyle } from './gestureTouchableStyle';

type PressHandlers = 'onPress' | 'onLongPress' | 'onPressIn' | 'onPressOut';

export interface GestureTouchableProps
  extends Omit<PlatformTouchableProps, PressHandlers | 'hitSlop'>,
    Partial<Record<PressHandlers, () => void>> {
  hitSlop?: number | Insets;
  /**
   * The style of the inner view that react-native-gesture-handler puts between its touchable and
   * the children.
   */
  touchViewStyle?: StyleProp<ViewStyle>;
  /** A view that lies where the button does. */
  ref?: Ref<View>;
}

/**
 * Passes the `aria-` properties on under their older names, which are the only ones that the
 * touchable of react-native-gesture-handler knows.
 */
export const GestureTouchable = ({
  ref,
  style,
  touchViewStyle,
  'aria-label': label,
  'aria-checked': checked,
  'aria-disabled': disabled,
  'aria-selected': selected,
  'aria-expanded': expanded,
  onPress,
  children,
  ...props
}: GestureTouchableProps) => (
  <TouchableOpacity
    {...props}
    onPress={() => {
      // No view of React Native can keep a touch from this button.
      if (isUnderThumb()) return;
      if (!disabled) reportPress();
      onPress?.();
    }}
    accessibilityLabel={label}
    accessibilityState={{ checked, disabled, selected, expanded, ...props.accessibilityState }}
    containerStyle={style}
    style={gestureTouchableStyle(style, touchViewStyle)}
  >
    {children}
    {ref && <View ref={ref} collapsable={false} style={styles.place} />}
  </TouchableOpacity>
);

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
});
