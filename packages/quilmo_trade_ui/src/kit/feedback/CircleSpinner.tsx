/*
 * Draws a ring of dots with rising opacity and turns it in jumps of one dot's distance, so that
 * the dots seem to stand still while the brightness moves around.
 */
import { StyleSheet, View } from 'react-native';
import type { SpinnerProps } from './ChasingDots';
import { LoopingView } from './LoopingView';

const ROTATION_MS = 1200;
/**
 * The length sets the angles, the opacities and the steps together. With 12, the dot of index 3
 * sits at 90 degrees with opacity 4/12, and a step takes 100 ms.
 */
const DOTS = Array.from({ length: 12 }, (_, index) => index);

/** A ring of dots, each fainter than the one before, that turns in steps of a dot. */
export const CircleSpinner = ({ size, color }: SpinnerProps) => {
  const dot = {
    width: size * 0.15,
    height: size * 0.15,
    borderRadius: size * 0.075,
    backgroundColor: color,
  };
  return (
    <LoopingView
      motion="turn"
      duration={ROTATION_MS}
      steps={DOTS.length}
      role="progressbar"
      style={{ width: size, height: size }}
    >
      {DOTS.map((index) => (
        <View
          key={index}
          style={[styles.spoke, { transform: [{ rotate: `${(index * 360) / DOTS.length}deg` }] }]}
        >
          <View style={[dot, { opacity: (index + 1) / DOTS.length }]} />
        </View>
      ))}
    </LoopingView>
  );
};

const styles = StyleSheet.create({
  spoke: { ...StyleSheet.absoluteFill, alignItems: 'center' },
});
