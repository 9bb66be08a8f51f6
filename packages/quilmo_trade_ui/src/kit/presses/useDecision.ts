import { useLayoutEffect, useRef, useState } from 'react';
import { StyleSheet, type View } from 'react-native';
import { isRepeated, reportPress, reportRepeat, watchPause } from './repeatPause';

/**
 * For a button that decides something: it sends, creates, confirms, stops, cancels or deletes. After a
 * result, it ignores presses that may only repeat the last one, and looks pale meanwhile.
 */
export function useDecision<Args extends unknown[]>(onPress?: (...args: Args) => void) {
  const button = useRef<View>(null);
  const [isIgnoring, setIgnoring] = useState(false);
  useLayoutEffect(() => watchPause(() => setIgnoring(isRepeated(button))), []);

  return {
    ref: button,
    isIgnoring,
    paleStyle: isIgnoring && styles.pale,
    onPress: (...args: Args) => {
      if (isRepeated(button)) {
        reportRepeat();
      } else {
        reportPress(button);
        onPress?.(...args);
      }
    },
  };
}

const styles = StyleSheet.create({ pale: { opacity: 0.4 } });
