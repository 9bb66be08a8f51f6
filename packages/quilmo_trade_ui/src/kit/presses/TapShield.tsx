import { useEffect, useReducer, useRef, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { waitForQuiet } from './quietTime';
import { reportRepeat } from './repeatPause';

/** A touch that moves further than this, in points, is a swipe and not a tap. */
const MAX_TAP_MOVE = 10;

/**
 * Almost, but not fully transparent: Android's gesture system ignores views without a background
 * colour.
 */
const SHIELD_COLOUR = '#00000001';

/**
 * Keeps the focus where it is, for example in a text field that has just appeared. The second click
 * of a double click meets the shield, and browsers would take the focus away.
 */
const keepFocus = { onMouseDown: (event: { preventDefault(): void }) => event.preventDefault() };

/**
 * Covers a dialog or sheet that has just opened. An impatient user may tap several times on the
 * button that opens it: the shield catches the extra taps, so that they press nothing in the dialog
 * or behind it. A swipe ends the shield, because the user scrolls what has appeared.
 */
export const TapShield = () => {
  const [taps, countTap] = useReducer((count: number) => count + 1, 0);
  const [isActive, setActive] = useState(true);
  const touchStart = useRef({ pageX: 0, pageY: 0 });

  // biome-ignore lint/correctness/useExhaustiveDependencies: each tap restarts the time
  useEffect(() => waitForQuiet(() => setActive(false)), [taps]);

  const endAtSwipe = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const start = touchStart.current;
    if (Math.hypot(pageX - start.pageX, pageY - start.pageY) > MAX_TAP_MOVE) setActive(false);
  };

  // The shield stays mounted when it lets taps through: browsers don't report the end of a touch
  // whose target has been removed, and the next tap would be lost.
  return (
    <View
      {...keepFocus}
      style={[styles.shield, { pointerEvents: isActive ? 'auto' : 'none' }]}
      onStartShouldSetResponder={({ nativeEvent: { pageX, pageY } }) => {
        touchStart.current = { pageX, pageY };
        countTap();
        reportRepeat();
        return true;
      }}
      onResponderMove={endAtSwipe}
    />
  );
};

const styles = StyleSheet.create({
  shield: { ...StyleSheet.absoluteFill, backgroundColor: SHIELD_COLOUR },
});
