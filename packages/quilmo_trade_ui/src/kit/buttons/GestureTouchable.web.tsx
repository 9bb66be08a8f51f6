import { TouchableOpacity, View } from 'react-native';
import type { GestureTouchableProps } from './GestureTouchable';
import { gestureTouchableStyle } from './gestureTouchableStyle';

/** On phones a press leaves the keyboard's focus in the text field; a browser would take it. */
const keepFocus = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };

/** A browser's own touchable hears every press, and the keyboard too. */
export const GestureTouchable = ({
  style,
  touchViewStyle,
  children,
  ...props
}: GestureTouchableProps) => (
  <TouchableOpacity {...props} {...keepFocus} style={style}>
    <View style={gestureTouchableStyle(style, touchViewStyle)}>{children}</View>
  </TouchableOpacity>
);
