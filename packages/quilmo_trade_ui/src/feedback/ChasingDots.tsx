/*
 * Draws a loading spinner from a single animated value that runs from 0 to 1 over and over. The
 * rotation of the box and the scales of both dots are derived from that value, so they can't drift
 * apart. The loop starts on mount and stops on unmount.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet } from 'react-native';
import { NATIVE_DRIVER } from '../shared/nativeDriver';

const TURN = 2000;

export interface SpinnerProps {
  size: number;
  color: string;
}

/** Two dots that chase each other around a circle, one growing while the other shrinks. */
export const ChasingDots = ({ size, color }: SpinnerProps) => {
  const [turn] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const spinning = Animated.loop(
      Animated.timing(turn, {
        toValue: 1,
        duration: TURN,
        easing: Easing.linear,
        useNativeDriver: NATIVE_DRIVER,
      }),
    );
    spinning.start();
    return () => spinning.stop();
  }, [turn]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  // At a turn of 0.25 both scales are 0.5; at 0.5 this one is 1 and the other 0. Each range ends
  // where it began, so the loop restarts without a jump.
  const grow = turn.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0, 1, 0] });
  const shrink = turn.interpolate({ inputRange: [0, 0.5, 1], outputRange: [1, 0, 1] });
  const dot = {
    width: size * 0.6,
    height: size * 0.6,
    borderRadius: size * 0.3,
    backgroundColor: color,
  };

  return (
    <Animated.View
      role="progressbar"
      style={[styles.circle, { width: size, height: size, transform: [{ rotate }] }]}
    >
      <Animated.View style={[dot, { transform: [{ scale: grow }] }]} />
      <Animated.View style={[dot, styles.second, { transform: [{ scale: shrink }] }]} />
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'space-between' },
  second: { marginTop: '-20%' },
});
