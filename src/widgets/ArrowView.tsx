/*
 * Draws a text bubble under an arrow and lets the whole callout swell and settle once after it
 * mounts. A single animated value drives the scale. The arrow takes its tint from the bubble's
 * style, so both keep the same colour in each theme.
 */
import { PText } from '@kestrelvane/quilmo_trade_ui';
import { type ThemeData, useStyle } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { Animated, Image, StyleSheet, View } from 'react-native';
import pointer from '../images/blue_down_arrow.png';

/**
 * The delay before the callout's animation: the element that it explains must have stopped moving.
 */
const PULSE_DELAY_MS = 500;

/** A callout that points up at the element above it, and grows once for attention. */
export const ArrowView = ({ text }: { text: string }) => {
  const styles = useStyle(createStyles);
  // The state's initializer creates the value once, so a new render doesn't restart the animation.
  const [pulse] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const spring = Animated.spring(pulse, {
      toValue: 1,
      delay: PULSE_DELAY_MS,
      friction: 3,
      tension: -6,
      useNativeDriver: false,
    });
    spring.start();
    // Without this, the spring would go on after the callout has gone.
    return () => spring.stop();
  }, [pulse]);

  // The scale peaks halfway: 0.25 gives 1.1, 0.5 gives 1.2, and 1 gives 1 again. When the spring
  // overshoots, the last slope continues, so 1.1 gives 0.96.
  const scale = pulse.interpolate({ inputRange: [0, 0.5, 1], outputRange: [1, 1.2, 1] });
  return (
    <Animated.View style={[styles.callout, { transform: [{ scale }] }]}>
      <Image source={pointer} style={styles.pointer} tintColor={styles.bubble.backgroundColor} />
      <View style={styles.bubble}>
        <PText style={styles.text}>{text}</PText>
      </View>
    </Animated.View>
  );
};

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    callout: { alignItems: 'center' },
    pointer: { width: 14, height: 7, transform: [{ rotate: '180deg' }] },
    bubble: {
      paddingHorizontal: 12,
      paddingVertical: 8,
      borderRadius: 8,
      backgroundColor: theme.quilmo,
    },
    text: { fontSize: 12, fontWeight: 'bold', textAlign: 'center', color: '#FFFFFF' },
  });
