/*
 * Builds a spinner from three looping views: a turning frame that carries two dots, one growing
 * while the other shrinks. All three loops share `ROTATION_MS`, so the sizes and the rotation keep
 * the same rhythm.
 */
import { StyleSheet } from 'react-native';
import { LoopingView } from './LoopingView';

const ROTATION_MS = 2000;

export interface SpinnerProps {
  size: number;
  color: string;
}

/** Two dots that chase each other around a circle, one growing while the other shrinks. */
export const ChasingDots = ({ size, color }: SpinnerProps) => {
  const dot = {
    width: size * 0.6,
    height: size * 0.6,
    borderRadius: size * 0.3,
    backgroundColor: color,
  };

  return (
    <LoopingView
      motion="turn"
      duration={ROTATION_MS}
      role="progressbar"
      style={[styles.circle, { width: size, height: size }]}
    >
      <LoopingView motion="grow" duration={ROTATION_MS} style={dot} />
      <LoopingView motion="shrink" duration={ROTATION_MS} style={[dot, styles.second]} />
    </LoopingView>
  );
};

/**
 * At size 40 each dot is 24 high. The margin of -20% of the frame's width, -8, makes both fit: 24
 * + 24 - 8 = 40.
 */
const styles = StyleSheet.create({
  circle: { alignItems: 'center', justifyContent: 'space-between' },
  second: { marginTop: '-20%' },
});
