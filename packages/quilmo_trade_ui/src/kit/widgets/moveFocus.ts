import { AccessibilityInfo, type View } from 'react-native';

/**
 * Moves the focus of the screen reader into a layer that has just opened. The returned function
 * does nothing: phones don't report the previous focus, and the screen reader finds its way back
 * itself.
 */
export const moveFocusInto = (layer: View): (() => void) => {
  AccessibilityInfo.sendAccessibilityEvent(layer, 'focus');
  return () => {};
};
