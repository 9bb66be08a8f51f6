import { useEffect, useReducer, useState } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * How long the user must not tap before the shield disappears. Impatient taps follow each other
 * faster, and no user can read a new page in less time.
 */
const QUIET_MS = 400;

/**
 * The maximum that a single frame adds to the time without a tap. A slow phone reports taps only
 * after it has rendered the frame.
 */
const MAX_FRAME_MS = 100;

/**
 * Covers a dialog or sheet that has just opened. An impatient user may tap several times on the
 * button that opens it: the shield catches the extra taps, so that they press nothing in the dialog
 * or behind it.
 */
export const TapShield = () => {
  const [taps, countTap] = useReducer((count: number) => count + 1, 0);
  const [isActive, setActive] = useState(true);

  // biome-ignore lint/correctness/useExhaustiveDependencies: each tap restarts the time
  useEffect(() => {
    let quietTime = 0;
    let lastFrameAt = Date.now();
    const onFrame = () => {
      const now = Date.now();
      quietTime += Math.min(now - lastFrameAt, MAX_FRAME_MS);
      lastFrameAt = now;
      if (quietTime < QUIET_MS) frame = requestAnimationFrame(onFrame);
      else setActive(false);
    };
    let frame = requestAnimationFrame(onFrame);
    return () => cancelAnimationFrame(frame);
  }, [taps]);

  // The shield stays mounted when it lets taps through: browsers don't report the end of a touch
  // whose target has been removed, and the next tap would be lost.
  return (
    <View
      style={[styles.shield, { pointerEvents: isActive ? 'auto' : 'none' }]}
      onStartShouldSetResponder={() => {
        countTap();
        return true;
      }}
    />
  );
};

const styles = StyleSheet.create({
  // The shield is almost, but not fully transparent: Android's gesture system ignores views without
  // a background colour.
  shield: { ...StyleSheet.absoluteFill, backgroundColor: '#00000001' },
});
