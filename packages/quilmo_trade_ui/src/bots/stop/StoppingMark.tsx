/*
 * Draws a small pill that shows a stop in progress: a word as a picture, and beside it a ring that
 * turns while its arc grows and shrinks. The locale picks the picture, and one theme colour tints
 * the word, the ring and the background. A single animated value drives the whole ring, starting
 * on mount and stopping on unmount.
 */
import { useLocale, useStr, useTheme } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { Animated, Easing, Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import wordCn from '../../resource/images/girdV2/grid_pro_cancel_word_cn.png';
import wordEn from '../../resource/images/girdV2/grid_pro_cancel_word_en.png';
import wordTw from '../../resource/images/girdV2/grid_pro_cancel_word_tw.png';

/**
 * Locales without an entry here fall back to the English picture.
 */
const labelImages: Readonly<Partial<Record<string, ImageSourcePropType>>> = {
  'zh-CN': wordCn,
  'zh-TW': wordTw,
};

const SIZE = 16;
/**
 * The stroke is 2 wide, so the ring reaches 6.5 + 1 = 7.5 from the centre and stays inside the
 * half size of 8.
 */
const RADIUS = 6.5;
const LENGTH = 2 * Math.PI * RADIUS;
/** How long the spinning ring takes for one cycle: 94 frames at 60 frames per second. */
const CYCLE_MS = (94 / 60) * 1000;

const AnimatedCircle = Animated.createAnimatedComponent(Circle);

const RingSpinner = ({ color }: { color: string }) => {
  // The initializer function creates the value once, so renders don't restart the cycle.
  const [cycle] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const animation = Animated.loop(
      Animated.timing(cycle, {
        toValue: 1,
        duration: CYCLE_MS,
        easing: Easing.linear,
        useNativeDriver: false,
        // The animation doesn't count as an interaction, because a long list draws no further rows
        // while one runs.
        isInteraction: false,
      }),
    );
    animation.start();
    return () => animation.stop();
  }, [cycle]);

  const rotate = cycle.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  // The dash is as long as the circumference, about 40.84, so the offset decides how much of it
  // shows. At 40.74 only a dot of 0.1 is visible, at 0 the full ring, and at -40.74 a dot at the
  // far end. Both dots lie at the same point of the circle, so the loop restarts without a jump.
  const strokeDashoffset = cycle.interpolate({
    inputRange: [0, 0.5, 1],
    outputRange: [LENGTH - 0.1, 0, 0.1 - LENGTH],
  });
  return (
    <Animated.View style={[styles.spinner, { transform: [{ rotate }] }]}>
      <Svg width={SIZE} height={SIZE}>
        <AnimatedCircle
          cx={SIZE / 2}
          cy={SIZE / 2}
          r={RADIUS}
          fill="none"
          stroke={color}
          strokeWidth={2}
          strokeLinecap="round"
          strokeDasharray={LENGTH}
          strokeDashoffset={strokeDashoffset}
        />
      </Svg>
    </Animated.View>
  );
};

/** Replaces the cancel icon while the service prepares to stop the bot. */
export const StoppingMark = () => {
  const theme = useTheme();
  const locale = useLocale();
  const str = useStr();
  return (
    <View
      role="progressbar"
      aria-label={str('order_state_canceling')}
      style={[styles.pill, { backgroundColor: `${theme.c_FF7028_2}1A` }]}
    >
      <Image
        source={labelImages[locale] ?? wordEn}
        resizeMode="contain"
        style={[styles.word, { tintColor: theme.c_FF7028_2 }]}
      />
      <RingSpinner color={theme.c_FF7028_2} />
    </View>
  );
};

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 34,
    paddingHorizontal: 12,
    borderRadius: 17,
  },
  word: { width: 52, height: 14 },
  spinner: { width: SIZE, height: SIZE },
});
