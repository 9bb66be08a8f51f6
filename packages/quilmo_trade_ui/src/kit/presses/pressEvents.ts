import type { GestureResponderEvent, ViewProps } from 'react-native';
import { beginPress, endPress, isUnderThumb, reportRepeat } from './repeatPause';

/**
 * Reports all touches in a view, so that users who only go on tapping decide nothing twice. A touch under
 * the user's thumb reaches nothing below the view. On Android it can't scroll either; the next one does.
 */
export const touchHandlers = {
  onStartShouldSetResponderCapture({ nativeEvent, target }: GestureResponderEvent) {
    beginPress({ target, x: nativeEvent.pageX, y: nativeEvent.pageY });
    if (!isUnderThumb()) return false;
    reportRepeat();
    return true;
  },
  // React Native asks this view last whether it takes a touch: then the touch has missed all controls.
  onStartShouldSetResponder() {
    reportRepeat();
    return false;
  },
  onTouchEnd: endPress,
} satisfies ViewProps;

/** Does nothing: on phones, people press buttons with their fingers. */
export const ignoreKeyPresses = (): void => {};
