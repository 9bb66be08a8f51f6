import { type Area, coverArea, uncoverArea } from './coverArea.web';
import { MAX_REPEAT_DISTANCE, REPEAT_PAUSE_MS } from './quietTime';

interface Pause {
  /** When the user has pressed last, or could see what has changed. */
  since: number;
  /** The areas where not only keys, but also fingers and the mouse are ignored. */
  areas?: Area[];
}

interface Press {
  time: number;
  /**
   * The point, or the whole control that a key has pressed. Enter in a text field leaves none: a click
   * there corrects the text.
   */
  areas: Area[];
}

let lastPress: Press = { time: -REPEAT_PAUSE_MS, areas: [] };
let pause: Pause | undefined;

/** The present time, as events report it. */
const now = (): number => new Event('').timeStamp;

function setPause(next?: Pause): void {
  pause = next;
  const area = next?.areas?.at(-1);
  if (next && area) coverArea(area, MAX_REPEAT_DISTANCE, next.since + REPEAT_PAUSE_MS - now());
  else uncoverArea();
}

/** Returns the pause that the user still has to make at this time. */
function pauseAt(time: number): Pause | undefined {
  if (pause && time - pause.since >= REPEAT_PAUSE_MS) setPause();
  return pause;
}

let startCount = 0;

function startPause(areas?: Area[]): void {
  startCount += 1;
  const count = startCount;
  setPause({ since: Number.POSITIVE_INFINITY, areas });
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
export const ignoreKeyPresses = (): void => startPause(pauseAt(now())?.areas);

/**
 * Ignores keys, and presses at the place of the last one, until the user has paused. Call this when a
 * request has ended: users who go on pressing haven't decided anything new.
 */
export const ignoreRepeatedPresses = (): void =>
  startPause([...(pauseAt(now())?.areas ?? []), ...lastPress.areas]);

/**
 * Ignores keys, and presses at the place of the last one, when the user has deleted a row of a list,
 * and the next one appears there. The pause begins with the last press: after a slow deletion, the user
 * can delete the next row at once.
 */
export function ignorePressesOnNextRow(): void {
  const { since, areas = lastPress.areas } = pauseAt(now()) ?? { since: lastPress.time };
  setPause({ since, areas });
}

/** Renders nothing: in browsers, the listeners below ignore the presses. */
export const RepeatedTapShield = () => null;

function areNear(one: Area, other: Area): boolean {
  const x = Math.max(one.left - other.right, other.left - one.right, 0);
  const y = Math.max(one.top - other.bottom, other.top - one.bottom, 0);
  return Math.hypot(x, y) <= MAX_REPEAT_DISTANCE;
}

/** Makes the pause begin again, because the user goes on pressing. */
export function prolongPause({ timeStamp: time }: Event): void {
  const current = pauseAt(time);
  if (current) setPause({ ...current, since: Math.max(current.since, time) });
}

/** Records a press, and returns whether it came too early. */
function isTooEarly(event: Event, pressed: Area[], isByKey: boolean): boolean {
  lastPress = { time: event.timeStamp, areas: pressed };
  const current = pauseAt(event.timeStamp);
  if (!current) return false;
  const { since, areas } = current;
  const isNear = (area: Area) => pressed.some((each) => areNear(each, area));
  const isRepeated = isByKey || areas?.some(isNear) === true;
  if (isRepeated) {
    setPause({ since: Math.max(since, event.timeStamp), areas: areas && [...areas, ...pressed] });
  } else {
    // A user who has pressed somewhere else does something new, and may come back at once.
    setPause({ since });
  }
  return isRepeated;
}

/**
 * Records a press by a key, and returns whether it must be ignored. Without a control, the key was
 * pressed in a text field.
 */
export const isKeyTooEarly = (event: Event, control?: Element): boolean =>
  isTooEarly(event, control ? [control.getBoundingClientRect()] : [], true);

/** Ends the pause: the user has chosen what they press next. */
export const endPause = (): void => setPause();

document.addEventListener('input', endPause, true);
// Presses of the mouse and of fingers, and those of screen readers, which use no key. The space bar
// presses a button only when it is released.
document.addEventListener(
  'click',
  (event) => {
    const { clientX: x, clientY: y, detail, buttons, target } = event;
    if (!event.isTrusted || !(target instanceof Element)) return;
    // Chromium reports the presses of screen readers as clicks of a mouse that is still pressed.
    const isByPointer = detail > 0 && buttons === 0;
    const isEarly = isByPointer
      ? isTooEarly(event, [{ left: x, top: y, right: x, bottom: y }], false)
      : isKeyTooEarly(event, target);
    if (!isEarly) return;
    event.preventDefault();
    event.stopPropagation();
  },
  true,
);
