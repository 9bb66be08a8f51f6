import { useEffect } from 'react';
import { type GestureResponderEvent, View } from 'react-native';
import { createSharedState } from '../hooks/createSharedState';
import { MAX_REPEAT_DISTANCE, REPEAT_PAUSE_MS, waitForQuiet } from './quietTime';
import { MAX_TAP_MOVE, SHIELD_COLOUR } from './TapShield';

let lastTap = { x: 0, y: 0, time: 0 };

interface Pause {
  /** The place where taps are ignored. */
  x: number;
  y: number;
  /** How long the user still has to pause; 0 when all taps count. */
  remainingMs: number;
}

const currentPause = createSharedState<Pause>({ x: 0, y: 0, remainingMs: 0 });

const startPause = (remainingMs: number): void =>
  currentPause.update(() => ({ x: lastTap.x, y: lastTap.y, remainingMs }));

const endPause = (): void => currentPause.update((pause) => ({ ...pause, remainingMs: 0 }));

/** Records where a touch begins, without becoming its responder. */
export function recordTouch({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent): false {
  lastTap = { x, y, time: Date.now() };
  currentPause.update((pause) => {
    if (pause.remainingMs === 0) return pause;
    const isRepeated =
      Math.abs(x - pause.x) <= MAX_REPEAT_DISTANCE && Math.abs(y - pause.y) <= MAX_REPEAT_DISTANCE;
    // A user who has tapped somewhere else does something new, and may come back at once.
    return { ...pause, remainingMs: isRepeated ? REPEAT_PAUSE_MS : 0 };
  });
  return false;
}

/** Does nothing: on phones, people press buttons with their fingers. */
export const ignoreKeyPresses = (): void => {};

/**
 * Ignores taps at the place of the last one until the user has paused. Call this when a request has
 * ended: users who go on tapping haven't decided anything new.
 */
export const ignoreRepeatedPresses = (): void => startPause(REPEAT_PAUSE_MS);

/**
 * Ignores taps at the place of the last one when the user has deleted a row of a list, and the next
 * one appears there. The pause begins with the last tap: after a slow deletion, the user can delete the
 * next row at once.
 */
export function ignorePressesOnNextRow(): void {
  // The device's clock may have been set back meanwhile.
  const pastMs = Math.abs(Date.now() - lastTap.time);
  if (pastMs < REPEAT_PAUSE_MS) startPause(REPEAT_PAUSE_MS - pastMs);
}

/**
 * Covers the place where taps are ignored. Mounted above everything that can be touched, also in each
 * native modal. A swipe ends the pause, because the user scrolls.
 */
export function RepeatedTapShield() {
  const pause = currentPause.useValue();
  const isActive = pause.remainingMs > 0;
  useEffect(
    () => (isActive ? waitForQuiet(endPause, pause.remainingMs) : undefined),
    [isActive, pause],
  );

  const endAtSwipe = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    if (Math.hypot(pageX - lastTap.x, pageY - lastTap.y) > MAX_TAP_MOVE) endPause();
  };
  return (
    <View
      style={{
        position: 'absolute',
        left: pause.x - MAX_REPEAT_DISTANCE,
        top: pause.y - MAX_REPEAT_DISTANCE,
        width: 2 * MAX_REPEAT_DISTANCE,
        height: 2 * MAX_REPEAT_DISTANCE,
        backgroundColor: SHIELD_COLOUR,
        pointerEvents: isActive ? 'auto' : 'none',
      }}
      onStartShouldSetResponder={() => true}
      onResponderMove={endAtSwipe}
    />
  );
}
