import { AccessibilityInfo, type View } from 'react-native';

/**
 * Leads a screen reader into a layer that has just opened. Phones don't tell where it was before:
 * when the layer closes, the screen reader itself finds its way back.
 */
export const moveFocusInto = (layer: View): (() => void) => {
  AccessibilityInfo.sendAccessibilityEvent(layer, 'focus');
  return () => {};
};
