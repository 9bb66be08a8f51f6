import { TouchableOpacity, View } from 'react-native';
import type { GestureTouchableProps } from './GestureTouchable';
import { gestureTouchableStyle } from './gestureTouchableStyle';

/** A browser's own touchable hears every press, and the keyboard too. */
export const GestureTouchable = ({
  style,
  touchViewStyle,
  children,
  ...props
}: GestureTouchableProps) => (
  <TouchableOpacity {...props} style={style}>
    <View style={gestureTouchableStyle(style, touchViewStyle)}>{children}</View>
  </TouchableOpacity>
);
