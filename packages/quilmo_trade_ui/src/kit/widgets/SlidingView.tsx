import { useEffect, useState } from 'react';
import { Animated } from 'react-native';
import type { SlidingViewProps } from './slidingViewProps';

/** A view that moves sideways to each new place. */
export const SlidingView = ({ left, duration, style, ...props }: SlidingViewProps) => {
  const [translateX] = useState(() => new Animated.Value(left));

  useEffect(() => {
    const moving = Animated.timing(translateX, {
      toValue: left,
      duration,
      useNativeDriver: true,
      isInteraction: false,
    });
    moving.start();
    return () => moving.stop();
  }, [translateX, left, duration]);

  return <Animated.View {...props} style={[style, { transform: [{ translateX }] }]} />;
};
