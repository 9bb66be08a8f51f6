import type { RefObject } from 'react';
import type { View } from 'react-native';
import { REPEAT_PAUSE_MS, waitForQuiet } from './quietTime';

/** A button that decides something: see `useDecision`. */
type DecidingButton = RefObject<View | null>;

interface Press {
  /** The view or element that the user has pressed. */
  target: unknown;
  /** Where in the window, in points. */
  x: number;
  y: number;
  button?: DecidingButton | undefined;
}

/** How far the thumb of an impatient user wanders between two presses, in points. */
const MAX_WANDER = { x: 100, y: 40 };

/** What lies this near to a press is under the user's thumb. */
const THUMB_RADIUS = 24;

/** How often buttons look again whether they lie near the repeated press: the page may move them. */
const CHECK_INTERVAL_MS = 100;

/** The press that has begun last. On phones, those of screen readers have no place. */
let currentPress: Press = { target: undefined, x: Number.NaN, y: Number.NaN };

/** Whether it is known what the current press has hit. */
let isReported = true;

/** The last press of a control, unless it only repeated the one before, or the user has typed since. */
let lastPress: Press | undefined;

/** During a pause, the press that the user may only repeat. */
let repeatedPress: Press | undefined;

/** Whether the user has gone on pressing in the pause. */
let goesOn = false;
let pauseMs = REPEAT_PAUSE_MS;
let wander = MAX_WANDER;
let stopWaiting = (): void => {};

const watchers = new Set<() => void>();
let checkTimer: ReturnType<typeof setInterval> | undefined;

function notifyWatchers(): void {
  for (const watcher of watchers) watcher();
}

/** Calls the function when a pause begins or ends, and now and then during a pause. */
export function watchPause(watcher: () => void): () => void {
  watchers.add(watcher);
  watcher();
  return () => {
    watchers.delete(watcher);
  };
}

export const isPaused = (): boolean => repeatedPress !== undefined;

export function endPause(): void {
  if (!repeatedPress) return;
  stopWaiting();
  clearInterval(checkTimer);
  repeatedPress = undefined;
  notifyWatchers();
}

/** Begins the time of a pause again, because the user still presses. */
export function restartPause(): void {
  if (!repeatedPress) return;
  stopWaiting();
  stopWaiting = waitForQuiet(endPause, pauseMs);
}

/**
 * Begins a pause after a result. Until the user has stopped pressing, presses at the same place only repeat
 * what they have already decided.
 */
export function startPause(milliseconds = REPEAT_PAUSE_MS, maxWander = MAX_WANDER): void {
  pauseMs = milliseconds;
  wander = maxWander;
  if (repeatedPress !== lastPress) goesOn = false;
  repeatedPress = lastPress;
  restartPause();
  clearInterval(checkTimer);
  if (repeatedPress) checkTimer = setInterval(notifyWatchers, CHECK_INTERVAL_MS);
  notifyWatchers();
}

/**
 * Ends the pause when a question opens, which itself ignores presses for a moment. Users who have gone on
 * pressing since the result haven't read it, and need the whole pause.
 */
export function endPauseForQuestion(): void {
  if (!goesOn) endPause();
}

/**
 * Ends the pause, also that of a request that still runs: the user has typed, moved the focus or scanned
 * a code.
 */
export function forgetPress(): void {
  endPause();
  lastPress = undefined;
}

/** Call this where a press begins, before it is known what it hits. */
export function beginPress(press: Press): void {
  currentPress = press;
  isReported = false;
  // Otherwise the pause could end while the finger is still down.
  restartPause();
}

/** Call this when a press hits no control, or one that ignores it: the user only goes on pressing. */
export function reportRepeat(): void {
  isReported = true;
  goesOn = true;
  restartPause();
}

/** Call this when a press counts: the user does something new. Buttons that decide name themselves. */
export function reportPress(button?: DecidingButton): void {
  isReported = true;
  endPause();
  lastPress = { ...currentPress, button };
}

/** Call this where a press ends. If nothing has reported what it hit, it was a control. */
export function endPress(): void {
  if (!isReported) reportPress();
}

/** Returns what the user has pressed last, unless it was a button that decides something. */
export const findUndecidedPress = (): unknown =>
  lastPress?.button ? undefined : lastPress?.target;

/** Whether the current press hits something that has appeared under the user's thumb. */
export function isUnderThumb(): boolean {
  if (!repeatedPress || repeatedPress.target === currentPress.target) return false;
  const { x, y } = repeatedPress;
  return Math.hypot(currentPress.x - x, currentPress.y - y) <= THUMB_RADIUS;
}

/** Whether a press of this button may only repeat the last one. */
export function isRepeated(button: DecidingButton): boolean {
  if (!repeatedPress) return false;
  if (repeatedPress.button === button) return true;
  const { x, y } = repeatedPress;
  const area = button.current?.getBoundingClientRect();
  return (
    area !== undefined &&
    area.left <= x + wander.x &&
    area.right >= x - wander.x &&
    area.top <= y + wander.y &&
    area.bottom >= y - wander.y
  );
}
