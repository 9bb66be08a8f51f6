import { useEffect, useReducer, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/** Impatient taps follow each other faster, and nobody has read a new page sooner. */
const QUIET_MS = 400;

/**
 * A frame that takes longer counts as this long: a slow phone hears the taps of that time only when
 * it has drawn the frame.
 */
const MAX_FRAME_MS = 100;

/**
 * Lies over what has just opened. Several quick taps on the button before must press neither what
 * rises under the finger nor what it hides: until the last of them is over, the shield takes them.
 */
export const TapShield = () => {
  const [taps, countTap] = useReducer((count: number) => count + 1, 0);
  const [isUp, setUp] = useState(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each tap starts the time anew
  useEffect(() => {
    let quietTime = 0;
    let lastFrameAt = Date.now();
    const onFrame = () => {
      const now = Date.now();
      quietTime += Math.min(now - lastFrameAt, MAX_FRAME_MS);
      lastFrameAt = now;
      if (quietTime < QUIET_MS) frame = requestAnimationFrame(onFrame);
      else setUp(false);
    };
    let frame = requestAnimationFrame(onFrame);
    return () => cancelAnimationFrame(frame);
  }, [taps]);

  // It stays where it is: no browser tells of the end of a touch whose target has gone, and the
  // next tap would be lost.
  return (
    <View
      style={[styles.shield, { pointerEvents: isUp ? 'auto' : 'none' }]}
      onStartShouldSetResponder={() => {
        countTap();
        return true;
      }}
    />
  );
};

const styles = StyleSheet.create({
  // Not visible, but Android's gesture system lets touches through a view without a colour.
  shield: { ...StyleSheet.absoluteFill, backgroundColor: '#00000001' },
});
