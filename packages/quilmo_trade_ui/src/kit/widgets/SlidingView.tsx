/*
 * Keeps one animated offset for the view's lifetime, starting at `left`, and slides to each later
 * `left` from wherever the previous run was stopped.
 */
import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import type { SlidingViewProps } from './slidingViewProps';

export const SlidingView = ({ left, duration, style, ...props }: SlidingViewProps) => {
  const [translateX] = useState(() => new Animated.Value(left));

  useEffect(() => {
    const animation = Animated.timing(translateX, {
      toValue: left,
      duration,
      useNativeDriver: true,
      isInteraction: false,
    });
    animation.start();
    return () => animation.stop();
  }, [translateX, left, duration]);

  // Comes last, so it replaces a `transform` given in `style`.
  return <Animated.View {...props} style={[style, { transform: [{ translateX }] }]} />;
};
