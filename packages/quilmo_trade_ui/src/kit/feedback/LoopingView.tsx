/*
 * Runs one animated value from 0 to 1 in an endless loop and derives from it the rotation or scale
 * that `motion` names.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import type { LoopingViewProps } from './loopingViewProps';

export const LoopingView = ({ motion, duration, steps, style, ...props }: LoopingViewProps) => {
  const [cycle] = useState(() => new Animated.Value(0));

  useEffect(() => {
    // With 12 steps a progress of 0.3 becomes floor(3.6) / 12 = 0.25, so a turning view waits at
    // 90 degrees.
    const animation = Animated.loop(
      Animated.timing(cycle, {
        toValue: 1,
        duration,
        easing: steps ? (progress) => Math.floor(progress * steps) / steps : Easing.linear,
        useNativeDriver: true,
      }),
    );
    animation.start();
    return () => animation.stop();
  }, [cycle, duration, steps]);

  const scale = (outputRange: number[]) =>
    cycle.interpolate({ inputRange: [0, 0.5, 1], outputRange });
  const transforms = {
    turn: [{ rotate: cycle.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] }) }],
    grow: [{ scale: scale([0, 1, 0]) }],
    shrink: [{ scale: scale([1, 0, 1]) }],
  };
  // The transform comes last, so it replaces a transform given in `style`.
  return <Animated.View {...props} style={[style, { transform: transforms[motion] }]} />;
};
