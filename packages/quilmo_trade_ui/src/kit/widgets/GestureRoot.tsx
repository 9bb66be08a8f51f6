import type { PropsWithChildren } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { endPauseAtSwipe, isTouchRepeated, reportTouchTaken } from './repeatedPresses';

/**
 * On Android, gestures and the kit's buttons work only in views inside this one. Each native modal
 * needs its own. The view keeps repeated touches from all buttons by taking them itself. On Android, it
 * takes them from lists, too, which scroll again with the next swipe.
 */
export const GestureRoot = ({ children }: PropsWithChildren) => (
  <GestureHandlerRootView
    onStartShouldSetResponderCapture={isTouchRepeated}
    onResponderMove={endPauseAtSwipe}
    onResponderTerminate={reportTouchTaken}
  >
    {children}
  </GestureHandlerRootView>
);
