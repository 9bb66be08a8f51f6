import { coverArea, uncoverArea } from './coverArea.web';
import { type Area, areaOfPoint, enlarge, isInside, MAX_TREMOR } from './pressedArea';
import { REPEAT_PAUSE_MS } from './quietTime';

/**
 * How long the user must pause before keys count when something has opened or closed. Shorter than
 * after a request, since nothing has been bought.
 */
const KEY_PAUSE_MS = 700;

interface Place extends Area {
  /** The pressed control. It stays the same place when the page moves it. */
  control?: Element;
}

interface Pause {
  /** When the user has pressed last, or could see what has changed. */
  since: number;
  lengthMs: number;
  /** The area where not only keys, but also fingers and the mouse are ignored. */
  area?: Place | undefined;
}

interface Press {
  time: number;
  /**
   * The whole pressed control, and what is near the press. Enter in a text field leaves none: a click
   * there corrects the text.
   */
  area?: Place | undefined;
}

let lastPress: Press = { time: -REPEAT_PAUSE_MS };
let pause: Pause | undefined;

/** The present time, as events report it. */
const now = (): number => new Event('').timeStamp;

function setPause(next?: Pause): void {
  pause = next;
  if (next?.area) coverArea(next.area, next.since + next.lengthMs - now());
  else uncoverArea();
}

/** Returns the pause that the user still has to make at this time. */
function pauseAt(time: number): Pause | undefined {
  if (pause && time - pause.since >= pause.lengthMs) setPause();
  return pause;
}

let startCount = 0;

function startPause(lengthMs: number, area?: Place): void {
  startCount += 1;
  const count = startCount;
  setPause({ since: Number.POSITIVE_INFINITY, lengthMs, area });
  // The user sees the change when the browser has drawn it, which takes long on a slow device.
  requestAnimationFrame(() => {
    setTimeout(() => {
      if (pause && count === startCount) setPause({ ...pause, since: now() });
    });
  });
}

/**
 * Ignores the keys Enter and Space until the user has paused. Call this when something opens or
 * closes: the keys press the control that has the focus, even if it has just changed.
 */
export function ignoreKeyPresses(): void {
  const { lengthMs = 0, area } = pauseAt(now()) ?? {};
  startPause(Math.max(lengthMs, KEY_PAUSE_MS), area);
}

/**
 * Ignores keys, and presses at the place of the last one, until the user has paused. Call this when a
 * request has ended: users who go on pressing haven't decided anything new.
 */
export const ignoreRepeatedPresses = (pauseMs = REPEAT_PAUSE_MS): void =>
  startPause(pauseMs, lastPress.area ?? pauseAt(now())?.area);

/**
 * Ignores keys, and presses at the place of the last one, when the user has deleted a row of a list,
 * and the next one appears there. The pause begins with the last press: after a slow deletion, the user
 * can delete the next row at once.
 */
export function ignorePressesOnNextRow(): void {
  const { since, area = lastPress.area } = pauseAt(now()) ?? { since: lastPress.time };
  setPause({ since, lengthMs: REPEAT_PAUSE_MS, area });
}

/**
 * Includes disabled controls: many are while their request runs. A message isn't one, although a press
 * closes it: it appears where the user goes on pressing.
 */
const CONTROLS =
  'a, button, input, textarea, select, [tabindex="0"]:not([role="alert"]), [aria-disabled="true"]';

/** Finds the control at a point, also below a spinner that covers it. */
const findControl = (x: number, y: number): Element | undefined =>
  document
    .elementsFromPoint(x, y)
    .flatMap((element) => element.closest(CONTROLS) ?? [])
    .at(0);

/**
 * Returns the place of a press: the whole control and what is near the press, because the thumbs of
 * impatient users wander.
 */
function areaOfPress(x: number, y: number, time: number, control?: Element): Place {
  if (control) return { ...enlarge(control.getBoundingClientRect(), x, y), control };
  // The user goes on pressing a control that a spinner has replaced, or misses it now and then.
  const { area } = lastPress;
  const goesOn = time - lastPress.time < REPEAT_PAUSE_MS;
  if (area && (goesOn || isInside(area, x, y))) return area;
  return enlarge(areaOfPoint(x, y), x, y);
}

function areaOfControl(control: Element): Place {
  const area = control.getBoundingClientRect();
  const middle = enlarge(area, (area.left + area.right) / 2, (area.top + area.bottom) / 2);
  return { ...middle, control };
}

/** Returns the action unchanged: repeated presses reach no button. */
export const unlessRepeated = <Action>(_button: string, onPress: Action): Action => onPress;

/** Makes the pause begin again, because the user goes on pressing. */
export function prolongPause({ timeStamp: time }: Event): void {
  const current = pauseAt(time);
  if (current) setPause({ ...current, since: Math.max(current.since, time) });
}

/**
 * Records a press by a key, and returns whether it must be ignored. Without a control, the key was
 * pressed in a text field.
 */
export function isKeyTooEarly(event: Event, control?: Element): boolean {
  lastPress = { time: event.timeStamp, area: control && areaOfControl(control) };
  prolongPause(event);
  return pause !== undefined;
}

/** Records a press by a finger or the mouse, and returns whether it must be ignored. */
function isClickTooEarly(event: MouseEvent): boolean {
  const { clientX: x, clientY: y, timeStamp: time } = event;
  const control = findControl(x, y);
  lastPress = { time, area: areaOfPress(x, y, time, control) };
  const current = pauseAt(time);
  if (!current) return false;
  const { area } = current;
  const isSameControl = control !== undefined && control === area?.control;
  const isRepeated = isSameControl || (area !== undefined && isInside(area, x, y));
  if (isRepeated || !control) prolongPause(event);
  // A user who has pressed another control does something new, and may come back at once.
  else setPause({ ...current, area: undefined });
  return isRepeated;
}

/** Ends the pause: the user has chosen what they press next. */
export const endPause = (): void => setPause();

document.addEventListener('input', endPause, true);

/** Lets presses at the same place count: the user has scrolled, and something else is there. */
function endPauseAtPlace(): void {
  if (pause) setPause({ ...pause, area: undefined });
}

/** How far a hand turns the wheel by mistake when it clicks, in pixels. */
const MAX_WHEEL_TREMOR = 10;

let touchStart: Touch | undefined;
const passively = { capture: true, passive: true };
document.addEventListener(
  'wheel',
  ({ deltaY }) => {
    if (Math.abs(deltaY) > MAX_WHEEL_TREMOR) endPauseAtPlace();
  },
  passively,
);
document.addEventListener(
  'touchstart',
  ({ changedTouches }) => {
    touchStart = changedTouches[0];
  },
  passively,
);
document.addEventListener(
  'touchend',
  (event) => {
    const [touch] = event.changedTouches;
    if (!touch || !touchStart) return;
    const { clientX: x, clientY: y } = touchStart;
    if (Math.hypot(touch.clientX - x, touch.clientY - y) > MAX_TREMOR) endPauseAtPlace();
    // No click follows if the thumb has trembled.
    else prolongPause(event);
  },
  passively,
);

// Presses of the mouse and of fingers, and those of screen readers, which use no key. The space bar
// presses a button only when it is released.
document.addEventListener(
  'click',
  (event) => {
    const { detail, buttons, target } = event;
    if (!event.isTrusted || !(target instanceof Element)) return;
    // Chromium reports the presses of screen readers as clicks of a mouse that is still pressed.
    const isByPointer = detail > 0 && buttons === 0;
    const isEarly = isByPointer ? isClickTooEarly(event) : isKeyTooEarly(event, target);
    if (!isEarly) return;
    event.preventDefault();
    event.stopPropagation();
  },
  true,
);
