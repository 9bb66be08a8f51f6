import type { PanResponderCallbacks } from 'react-native';
import { PanResponder as WebPanResponder } from 'react-native-web';

type Decision = PanResponderCallbacks['onMoveShouldSetPanResponder'];

const unlessMouseMarksText = (decide: Decision): Decision =>
  decide &&
  ((event, gesture) => {
    const { nativeEvent } = event;
    const isMouse = 'type' in nativeEvent && nativeEvent.type === 'mousemove';
    const isSideways = Math.abs(gesture.dx) > Math.abs(gesture.dy);
    return !(isMouse && isSideways) && decide(event, gesture);
  });

/**
 * Ignores a mouse that is dragged sideways, because it marks text: the digits in a field, or a part
 * of the page. Otherwise the drag would open the next tab, as that of a finger does.
 */
export const PanResponder: typeof WebPanResponder = {
  create: (callbacks) =>
    WebPanResponder.create({
      ...callbacks,
      onMoveShouldSetPanResponder: unlessMouseMarksText(callbacks.onMoveShouldSetPanResponder),
      onMoveShouldSetPanResponderCapture: unlessMouseMarksText(
        callbacks.onMoveShouldSetPanResponderCapture,
      ),
    }),
};
