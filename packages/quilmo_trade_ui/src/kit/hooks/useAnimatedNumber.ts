import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/**
 * A number that glides to each new target, or jumps when it isn't to be animated. It serves for
 * edges and font sizes, which phones can't animate natively.
 */
export const useAnimatedNumber = (target: number, isAnimated = true) => {
  const [value] = useState(() => new Animated.Value(target));

  useEffect(() => {
    if (!isAnimated) {
      value.setValue(target);
      return;
    }
    const glide = Animated.timing(value, {
      toValue: target,
      duration: 200,
      useNativeDriver: false,
    });
    glide.start();
    return () => glide.stop();
  }, [value, target, isAnimated]);

  return value;
};
