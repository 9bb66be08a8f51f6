/*
 * Lets gold coins fall over the whole screen in an endless loop. One animated value runs from 0 to
 * 1, and each coin maps it to its own height, shifted by its head start, so a single animation
 * moves them all. The layer takes no touches and is hidden from screen readers.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, useWindowDimensions, View } from 'react-native';
import { NATIVE_DRIVER } from '../../../kit/host/nativeDriver';
import goldCoin from '../../../resource/images/take_profit/gold_coin.png';

const FALL_MS = 2600;
const SIZE = 44;

/**
 * For each falling coin: its horizontal position, its scale, and the part of the fall that it skips
 * at the start. All are fractions.
 */
const coins = [
  [0.04, 0.7, 0.1],
  [0.16, 1, 0.62],
  [0.24, 0.6, 0.34],
  [0.33, 0.85, 0.86],
  [0.42, 1.1, 0.2],
  [0.5, 0.65, 0.55],
  [0.58, 0.9, 0.02],
  [0.66, 0.7, 0.74],
  [0.74, 1.05, 0.44],
  [0.82, 0.6, 0.92],
  [0.9, 0.85, 0.28],
] as const;

export const GoldCoins = () => {
  const { width, height } = useWindowDimensions();
  // Created once, because a new value at a later render would detach the coins from the running
  // loop.
  const [fall] = useState(() => new Animated.Value(0));

  useEffect(() => {
    // Linear easing keeps the speed constant across the restart. As isInteraction is false, the
    // endless loop doesn't hold back work that waits for interactions to end.
    const animation = Animated.loop(
      Animated.timing(fall, {
        toValue: 1,
        duration: FALL_MS,
        easing: Easing.linear,
        useNativeDriver: NATIVE_DRIVER,
        isInteraction: false,
      }),
    );
    animation.start();
    return () => animation.stop();
  }, [fall]);

  const top = -2 * SIZE;
  // From -88, a coin falls to height + 44, so it is out of sight at both ends, even at the largest
  // scale of 1.1.
  const distance = height + 3 * SIZE;
  return (
    <View style={styles.screen} aria-hidden>
      {coins.map(([left, scale, headStart]) => {
        // A coin that reaches the bottom starts again above the screen.
        const translateY = fall.interpolate({
          inputRange: [0, 1 - headStart, 1 - headStart, 1],
          outputRange: [
            top + headStart * distance,
            top + distance,
            top,
            top + headStart * distance,
          ],
        });
        // With a head start of 0.1, a coin begins 10% down, reaches the bottom at 0.9, jumps to
        // the top and is 10% down again at 1, so the restart isn't visible.
        return (
          <Animated.Image
            key={left}
            source={goldCoin}
            style={[styles.coin, { left: left * width, transform: [{ translateY }, { scale }] }]}
          />
        );
      })}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { ...StyleSheet.absoluteFill, overflow: 'hidden', pointerEvents: 'none' },
  coin: { position: 'absolute', top: 0, width: SIZE, height: SIZE },
});
