import type { PropsWithChildren } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

/** Android hears the gestures of only those views that lie below this one. */
export const GestureRoot = ({ children }: PropsWithChildren) => (
  <GestureHandlerRootView>{children}</GestureHandlerRootView>
);
