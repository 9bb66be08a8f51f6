import type { GestureResponderEvent } from 'react-native';
import { type Area, areaOfPoint, enlarge, isInside, MAX_TREMOR } from './pressedArea';
import { REPEAT_PAUSE_MS, waitForQuiet } from './quietTime';

let lastTouch = { x: 0, y: 0, time: 0, isInTextField: false };

/** Where touches are ignored until the user has paused. */
let ignoredArea: Area | undefined;
let stopWaiting = (): void => {};

/** How long the user must pause there. */
let pauseMs = REPEAT_PAUSE_MS;

/**
 * The state of the last touch since the pause began. A "taken" touch was ignored, but a list or a button
 * of react-native-gesture-handler has then taken it from `GestureRoot`.
 */
let touchState: 'none' | 'ignored' | 'taken' | 'elsewhere' = 'none';

/** The id of the kit's button whose press has counted last. */
let lastButton: string | undefined;

/** Whether the thumb has wandered on a wide button, beyond the ignored area. */
const isSameButton = (area: Area, button: string): boolean => {
  const height = (area.bottom - area.top) / 2;
  const isNear = lastTouch.y > area.top - height && lastTouch.y < area.bottom + height;
  return button === lastButton && isNear;
};

function endPause(): void {
  stopWaiting();
  ignoredArea = undefined;
}

function startPause(area: Area, remainingMs = pauseMs): void {
  stopWaiting();
  ignoredArea = area;
  touchState = 'none';
  stopWaiting = waitForQuiet(endPause, remainingMs);
}

const areaOfLastTouch = (): Area =>
  enlarge(areaOfPoint(lastTouch.x, lastTouch.y), lastTouch.x, lastTouch.y);

/** React Native adds this method to the views of text fields, and to no others. */
const isTextField = (view: unknown): boolean =>
  typeof view === 'object' && view !== null && 'isFocused' in view;

/** Records where a touch begins, and returns whether it only repeats the last one. */
export function isTouchRepeated({ nativeEvent, target }: GestureResponderEvent): boolean {
  const { pageX: x, pageY: y } = nativeEvent;
  lastTouch = { x, y, time: Date.now(), isInTextField: isTextField(target) };
  // A user who has tapped something else, or scrolled, does something new, and may come back at once.
  if (touchState === 'taken' || touchState === 'elsewhere') endPause();
  const area = ignoredArea;
  const isRepeated = area !== undefined && isInside(area, x, y);
  // The thumb may wander on.
  if (isRepeated) startPause(enlarge(area, x, y));
  touchState = isRepeated ? 'ignored' : 'elsewhere';
  return isRepeated;
}

/**
 * Wraps the action of a button, which has an id. No view can keep a repeated touch from the buttons of
 * react-native-gesture-handler, and only a wide button knows that a touch far from the last one is on it,
 * too.
 */
export const unlessRepeated = (button: string, onPress?: () => void) => () => {
  if (ignoredArea && (touchState === 'ignored' || touchState === 'taken')) {
    touchState = 'ignored';
  } else if (ignoredArea && isSameButton(ignoredArea, button)) {
    startPause(enlarge(ignoredArea, lastTouch.x, lastTouch.y));
  } else {
    endPause();
    lastButton = button;
    onPress?.();
  }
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
  // The keyboard has sent the form. The next touch in the text field corrects the text.
  if (lastTouch.isInTextField) endPause();
  else startPause(areaOfLastTouch());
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
