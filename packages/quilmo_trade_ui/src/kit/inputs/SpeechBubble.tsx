/*
 * Draws a small text box with a pointer below it and scales it in or out when `isVisible` changes.
 * One animated number links the two halves: the effect moves it towards 1 or 0, and the render
 * maps it to a scale. A hidden bubble stays mounted at scale 0, so `aria-hidden` has to tell
 * screen readers that it is gone.
 */
import type { ThemeData } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { Animated, Image, StyleSheet, View } from 'react-native';
import pointer from '../../resource/images/blue_down_arrow.png';
import { NATIVE_DRIVER } from '../host/nativeDriver';
import { PText } from '../text/PText';

interface SpeechBubbleProps {
  theme: ThemeData;
  text: string;
  isVisible: boolean;
}

/** A bubble that pops up above a field. It first grows a little too large, then settles. */
export const SpeechBubble = ({ theme, text, isVisible }: SpeechBubbleProps) => {
  // The lazy initialiser keeps one animated value for all renders, so a reversal starts from the
  // size already reached.
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const move = Animated.timing(progress, {
      toValue: isVisible ? 1 : 0,
      duration: 200,
      useNativeDriver: NATIVE_DRIVER,
    });
    move.start();
    return () => move.stop();
  }, [progress, isVisible]);

  // A progress of 0.5 gives a scale of 1.2, and 1 gives 1. Hiding runs the same curve backwards.
  const scale = progress.interpolate({ inputRange: [0, 0.5, 1], outputRange: [0, 1.2, 1] });
  return (
    <Animated.View aria-hidden={!isVisible} style={[styles.bubble, { transform: [{ scale }] }]}>
      <View style={[styles.box, { backgroundColor: theme.colorBackground }]}>
        <PText style={[styles.text, { color: theme.colorTextAccent }]}>{text}</PText>
      </View>
      <Image source={pointer} style={[styles.pointer, { tintColor: theme.colorBackground }]} />
    </Animated.View>
  );
};

const styles = StyleSheet.create({
  bubble: {
    position: 'absolute',
    top: -50,
    left: 0,
    pointerEvents: 'none',
    shadowColor: 'black',
    shadowOffset: { width: 0, height: 0.3 },
    shadowOpacity: 0.4,
    shadowRadius: 7.5,
    elevation: 10,
  },
  box: { padding: 10, borderRadius: 5 },
  text: { fontSize: 14, fontWeight: 'bold' },
  pointer: { width: 9, height: 5, marginLeft: 15 },
});
