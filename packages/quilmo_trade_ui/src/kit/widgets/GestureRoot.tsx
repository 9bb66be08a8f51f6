import type { PropsWithChildren } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/**
 * On Android, gestures and the kit's buttons work only in views inside this one. Each native modal
 * needs its own.
 */
export const GestureRoot = ({ children }: PropsWithChildren) => (
  <GestureHandlerRootView>{children}</GestureHandlerRootView>
);
