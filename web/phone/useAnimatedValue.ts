/*
 * Creates one `Animated.Value` per mounted component; later values of `initial` are ignored.
 */
import { useState } from 'react';
import { Animated } from 'react-native-web';

export function useAnimatedValue(initial: number) {
  const [value] = useState(() => new Animated.Value(initial));
  return value;
}
