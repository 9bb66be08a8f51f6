import type { PropsWithChildren } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** On Android, gestures work only in views inside this one. */
export const GestureRoot = ({ children }: PropsWithChildren) => (
  <GestureHandlerRootView>{children}</GestureHandlerRootView>
);
