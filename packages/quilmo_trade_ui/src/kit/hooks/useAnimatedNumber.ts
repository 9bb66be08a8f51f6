import { useEffect, useState } from 'react';
import { Animated } from 'react-native';

/**
 * Animates a number to each new target, or sets it at once if `isAnimated` is false. For positions
 * such as `left` and for font sizes, which the native driver can't animate.
 */
export const useAnimatedNumber = (target: number, isAnimated = true) => {
  const [value] = useState(() => new Animated.Value(target));

  useEffect(() => {
    if (!isAnimated) {
      value.setValue(target);
      return;
    }
    const animation = Animated.timing(value, {
      toValue: target,
      duration: 200,
      useNativeDriver: false,
    });
    animation.start();
    return () => animation.stop();
  }, [value, target, isAnimated]);

  return value;
};
