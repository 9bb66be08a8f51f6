import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/** The left edge of a switch's knob; it slides there, or jumps when it isn't to be animated. */
export const useKnobSlide = (target: number, useAnim = false) => {
  const [left] = useState(() => new Animated.Value(target));

  useEffect(() => {
    if (!useAnim) {
      left.setValue(target);
      return;
    }
    const slide = Animated.timing(left, { toValue: target, duration: 200, useNativeDriver: false });
    slide.start();
    return () => slide.stop();
  }, [left, target, useAnim]);

  return left;
};
