import type { PropsWithChildren } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { recordTouch } from './repeatedPresses';

/**
 * On Android, gestures and the kit's buttons work only in views inside this one. Each native modal
 * needs its own.
 */
export const GestureRoot = ({ children }: PropsWithChildren) => (
  <GestureHandlerRootView onStartShouldSetResponderCapture={recordTouch}>
    {children}
  </GestureHandlerRootView>
);
