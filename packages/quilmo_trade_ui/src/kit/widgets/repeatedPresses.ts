import type { GestureResponderEvent } from 'react-native';
import { type Area, areaOfPoint, enlarge, isInside, MAX_TREMOR } from './pressedArea';
import { REPEAT_PAUSE_MS, waitForQuiet } from './quietTime';

let lastTouch = { x: 0, y: 0, time: 0 };

/** Where touches are ignored until the user has paused. */
let ignoredArea: Area | undefined;
let stopWaiting = (): void => {};

/** How long the user must pause there. */
let pauseMs = REPEAT_PAUSE_MS;

/**
 * What has become of the last touch. An ignored one can be taken from `GestureRoot` by a list that
 * scrolls, or by a button of react-native-gesture-handler.
 */
let touchState: 'counts' | 'ignored' | 'taken' = 'counts';

function endPause(): void {
  stopWaiting();
  ignoredArea = undefined;
}

function startPause(area: Area, remainingMs = pauseMs): void {
  stopWaiting();
  ignoredArea = area;
  stopWaiting = waitForQuiet(endPause, remainingMs);
}

const areaOfLastTouch = (): Area =>
  enlarge(areaOfPoint(lastTouch.x, lastTouch.y), lastTouch.x, lastTouch.y);

/** Records where a touch begins, and returns whether it only repeats the last one. */
export function isTouchRepeated({ nativeEvent }: GestureResponderEvent): boolean {
  const { pageX: x, pageY: y } = nativeEvent;
  lastTouch = { x, y, time: Date.now() };
  // A user who has tapped somewhere else, or scrolled, does something new, and may come back at once.
  const area = touchState === 'taken' ? undefined : ignoredArea;
  const isRepeated = area !== undefined && isInside(area, x, y);
  touchState = isRepeated ? 'ignored' : 'counts';
  // The thumb may wander on.
  if (isRepeated) startPause(enlarge(area, x, y));
  else endPause();
  return isRepeated;
}

/**
 * Wraps the action of a button of react-native-gesture-handler: no view can keep a repeated touch from
 * it.
 */
export const unlessRepeated = (onPress?: () => void) => () => {
  // Presses of screen readers come without a touch. They count once the user has paused.
  if (!ignoredArea || touchState === 'counts') onPress?.();
  else touchState = 'ignored';
};

/** Call this when something else has taken an ignored touch. Without a press, the user has scrolled. */
export function reportTouchTaken(): void {
  touchState = 'taken';
}

/** Ends the pause if a touch that was ignored becomes a swipe: the user scrolls. */
export function endPauseAtSwipe({ nativeEvent: { pageX, pageY } }: GestureResponderEvent): void {
  if (Math.hypot(pageX - lastTouch.x, pageY - lastTouch.y) > MAX_TREMOR) endPause();
}

/** Does nothing: on phones, people press buttons with their fingers. */
export const ignoreKeyPresses = (): void => {};

/**
 * Ignores touches at the place of the last one until the user has paused. Call this when a request has
 * ended: users who go on tapping haven't decided anything new.
 */
export function ignoreRepeatedPresses(milliseconds = REPEAT_PAUSE_MS): void {
  pauseMs = milliseconds;
  startPause(areaOfLastTouch());
}

/**
 * Ignores touches at the place of the last one when the user has deleted a row of a list, and the next
 * one appears there. The pause begins with the last touch: after a slow deletion, the user can delete
 * the next row at once.
 */
export function ignorePressesOnNextRow(): void {
  // The device's clock may have been set back meanwhile.
  const pastMs = Math.abs(Date.now() - lastTouch.time);
  if (pastMs >= REPEAT_PAUSE_MS) return;
  pauseMs = REPEAT_PAUSE_MS;
  startPause(areaOfLastTouch(), REPEAT_PAUSE_MS - pastMs);
}
