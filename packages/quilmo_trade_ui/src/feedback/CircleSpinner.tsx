/*
 * Draws a loading spinner as twelve dots in a box that a looping animated value rotates. The dots
 * stay still within the box; a stepped easing makes the box jump by one dot's angle at a time.
 */
import { useEffect, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { NATIVE_DRIVER } from '../shared/nativeDriver';
import type { SpinnerProps } from './ChasingDots';

const TURN = 1200;
const DOTS = Array.from({ length: 12 }, (_, index) => index);

/** A ring of dots, each fainter than the one before, that turns in steps of a dot. */
export const CircleSpinner = ({ size, color }: SpinnerProps) => {
  const [turn] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const spinning = Animated.loop(
      Animated.timing(turn, {
        toValue: 1,
        duration: TURN,
        // Rounds down to a twelfth: a progress of 0.3 gives floor(3.6) / 12 = 0.25, so 90 degrees,
        // and the dots land on one another's places.
        easing: (progress) => Math.floor(progress * DOTS.length) / DOTS.length,
        useNativeDriver: NATIVE_DRIVER,
      }),
    );
    spinning.start();
    return () => spinning.stop();
  }, [turn]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  const dot = {
    width: size * 0.15,
    height: size * 0.15,
    borderRadius: size * 0.075,
    backgroundColor: color,
  };
  // Each spoke fills the box and turns about its centre, carrying its dot from the top edge: index
  // 3 stands at 90 degrees with an opacity of 4/12.
  return (
    <Animated.View
      role="progressbar"
      style={{ width: size, height: size, transform: [{ rotate }] }}
    >
      {DOTS.map((index) => (
        <View
          key={index}
          style={[styles.spoke, { transform: [{ rotate: `${(index * 360) / DOTS.length}deg` }] }]}
        >
          <View style={[dot, { opacity: (index + 1) / DOTS.length }]} />
        </View>
      ))}
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  spoke: { ...StyleSheet.absoluteFill, alignItems: 'center' },
});
