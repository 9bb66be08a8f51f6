import type { PropsWithChildren } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { touchHandlers } from './pressEvents';

/**
 * On Android, gestures and the kit's buttons work only in views inside this one. Each native modal
 * needs its own. It also reports all touches: see `touchHandlers`.
 */
export const GestureRoot = ({ children }: PropsWithChildren) => (
  <GestureHandlerRootView {...touchHandlers}>{children}</GestureHandlerRootView>
);
