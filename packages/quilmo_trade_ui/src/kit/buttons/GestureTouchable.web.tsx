import { TouchableOpacity, View } from 'react-native';
import { isTextField } from '../presses/pressEvents.web';
import { isMouseUsed } from '../widgets/moveFocus.web';
import type { GestureTouchableProps } from './GestureTouchable';
import { gestureTouchableStyle } from './gestureTouchableStyle';

/**
 * Keeps the focus in the text field when a button is pressed, as on phones. Browsers would move the
 * focus to the button. Any other control loses the focus: after a click on this button, the next key
 * would press that control.
 */
const keepFocus = {
  onMouseDown(event: { preventDefault(): void }) {
    event.preventDefault();
    const { activeElement: focused } = document;
    const isControl = focused instanceof HTMLElement && !isTextField(focused);
    if (isMouseUsed() && isControl) focused.blur();
  },
};

/**
 * Browsers use React Native's own touchable instead of the one of react-native-gesture-handler. In
 * browsers it also works inside sheets, and by the keyboard.
 */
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
