import { TouchableOpacity } from 'react-native-gesture-handler';
import { gestureTouchableStyle } from './gestureTouchableStyle';
import type { TouchableOpacityProps } from './TouchableOpacity';

export type GestureTouchableProps = Omit<TouchableOpacityProps, 'useGesture'>;

/** The gesture system's touchable only knows the older names of the `aria-` properties. */
export const GestureTouchable = ({
  style,
  touchViewStyle,
  'aria-label': label,
  'aria-checked': checked,
  'aria-selected': selected,
  'aria-expanded': expanded,
  ...props
}: GestureTouchableProps) => (
  <TouchableOpacity
    {...props}
    accessibilityLabel={label}
    accessibilityState={{ checked, selected, expanded, ...props.accessibilityState }}
    containerStyle={style}
    style={gestureTouchableStyle(style, touchViewStyle)}
  />
);
