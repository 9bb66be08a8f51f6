import { TouchableOpacity, View } from 'react-native';
import type { GestureTouchableProps } from './GestureTouchable';
import { gestureTouchableStyle } from './gestureTouchableStyle';

/**
 * Keeps the focus in the text field when a button is pressed, as on phones. Browsers would move it.
 */
const keepFocus = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };

/** In browsers React Native's own touchable works everywhere, and with the keyboard too. */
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
