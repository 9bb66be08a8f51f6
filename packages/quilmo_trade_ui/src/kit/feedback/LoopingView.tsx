import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import type { LoopingViewProps } from './loopingViewProps';

/** A view that turns, grows or shrinks again and again. */
export const LoopingView = ({ motion, duration, steps, style, ...props }: LoopingViewProps) => {
  const [round] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const looping = Animated.loop(
      Animated.timing(round, {
        toValue: 1,
        duration,
        easing: steps ? (progress) => Math.floor(progress * steps) / steps : Easing.linear,
        useNativeDriver: true,
      }),
    );
    looping.start();
    return () => looping.stop();
  }, [round, duration, steps]);

  const scale = (outputRange: number[]) =>
    round.interpolate({ inputRange: [0, 0.5, 1], outputRange });
  const transforms = {
    turn: [{ rotate: round.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] }) }],
    grow: [{ scale: scale([0, 1, 0]) }],
    shrink: [{ scale: scale([1, 0, 1]) }],
  };
  return <Animated.View {...props} style={[style, { transform: transforms[motion] }]} />;
};
