import { useId } from 'react';
import type {
  Insets,
  TouchableOpacityProps as PlatformTouchableProps,
  StyleProp,
  ViewStyle,
} from 'react-native';
import { TouchableOpacity } from 'react-native-gesture-handler';
import { unlessRepeated } from '../widgets/repeatedPresses';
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
}

/**
 * Passes the `aria-` properties on under their older names, which are the only ones that the
 * touchable of react-native-gesture-handler knows.
 */
export const GestureTouchable = ({
  style,
  touchViewStyle,
  'aria-label': label,
  'aria-checked': checked,
  'aria-selected': selected,
  'aria-expanded': expanded,
  onPress,
  onLongPress,
  ...props
}: GestureTouchableProps) => {
  const id = useId();
  return (
    <TouchableOpacity
      {...props}
      onPress={unlessRepeated(id, onPress)}
      onLongPress={onLongPress && unlessRepeated(id, onLongPress)}
      accessibilityLabel={label}
      accessibilityState={{ checked, selected, expanded, ...props.accessibilityState }}
      containerStyle={style}
      style={gestureTouchableStyle(style, touchViewStyle)}
    />
  );
};
