import { Text } from '@kestrelvane/ui_base';
import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, View } from 'react-native';
import { NATIVE_DRIVER } from '../host/nativeDriver';
import { reportRepeat } from '../presses/repeatPause';

const FADE_MS = 200;

/**
 * Where a toast appears: in the middle of the screen, or at a distance from its lower edge in
 * points.
 */
export type ToastPosition = 'center' | { aboveBottom: number };

interface ToastViewProps {
  text: string;
  position: ToastPosition;
  duration: number;
  onHidden: () => void;
}

export const ToastView = ({ text, position, duration, onHidden }: ToastViewProps) => {
  const [opacity] = useState(() => new Animated.Value(0));

  useEffect(() => {
    const fadeIn = Animated.timing(opacity, {
      toValue: 1,
      duration: FADE_MS,
      useNativeDriver: NATIVE_DRIVER,
    });
    fadeIn.start();
    const timer = setTimeout(() => {
      Animated.timing(opacity, {
        toValue: 0,
        duration: FADE_MS,
        useNativeDriver: NATIVE_DRIVER,
      }).start(onHidden);
    }, duration);
    return () => {
      clearTimeout(timer);
      opacity.stopAnimation();
    };
  }, [opacity, duration, onHidden]);

  return (
    <View
      style={[
        styles.layer,
        position === 'center'
          ? styles.centre
          : { justifyContent: 'flex-end', paddingBottom: position.aboveBottom },
      ]}
    >
      <Animated.View style={[styles.box, { opacity }]}>
        <Pressable
          onPress={() => {
            // The toast appears where the user may go on pressing.
            reportRepeat();
            onHidden();
          }}
          role="alert"
          accessibilityLiveRegion="polite"
        >
          <Text style={styles.text}>{text}</Text>
        </Pressable>
      </Animated.View>
    </View>
  );
};

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    paddingHorizontal: 40,
    pointerEvents: 'box-none',
  },
  centre: { justifyContent: 'center' },
  // The border separates the toast from the sheets of the dark theme.
  box: { borderRadius: 5, borderWidth: 1, borderColor: '#FFFFFF40', backgroundColor: '#0A1F2E' },
  text: { padding: 10, fontSize: 16, textAlign: 'center', color: '#FFFFFF' },
});
