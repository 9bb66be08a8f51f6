import { waitForQuiet } from './quietTime';
import {
  beginPress,
  endPause,
  forgetPress,
  isPaused,
  isUnderThumb,
  reportPress,
  reportRepeat,
  restartPause,
} from './repeatPause';

export const isTextField = (element: Element): boolean =>
  element.matches('textarea, input:not([type="checkbox"])');

/** Whether a key presses the control that has the focus, rather than enter a text or scroll. */
export function isKeyPress({ key, target, isComposing }: KeyboardEvent): boolean {
  if (isComposing || !(target instanceof HTMLElement) || target.tabIndex < 0) return false;
  if (key === ' ') return !isTextField(target);
  return key === 'Enter' && !target.matches('textarea');
}

/**
 * How long the user must pause before keys count when something has opened or closed. Longer than for
 * fingers: keys press whatever has the focus, even if the user hasn't chosen it.
 */
const KEY_PAUSE_MS = 700;

let stopWaiting: (() => void) | undefined;

function takeKeyPresses(): void {
  stopWaiting?.();
  stopWaiting = undefined;
}

/**
 * Ignores the keys Enter and Space until the user has paused. Call this when something opens or
 * closes: the keys press the control that has the focus, even if it has just changed.
 */
export function ignoreKeyPresses(): void {
  stopWaiting?.();
  stopWaiting = waitForQuiet(takeKeyPresses, KEY_PAUSE_MS);
}

/** Lets all presses count: the user has typed, or chosen what they press next. */
function endPauses(): void {
  takeKeyPresses();
  forgetPress();
}

/**
 * Reports a press by a key or a screen reader, and returns whether it must be ignored. After a result, all
 * of them are: the focus may have moved to another control by itself.
 */
function isKeyIgnored(target: Element): boolean {
  if (stopWaiting) ignoreKeyPresses();
  if (stopWaiting || isPaused()) {
    reportRepeat();
    return true;
  }
  const { left, top, width, height } = target.getBoundingClientRect();
  beginPress({ target, x: left + width / 2, y: top + height / 2 });
  reportPress();
  return false;
}

/** The controls that browsers press by these keys, but react-native-web doesn't. */
const UNPRESSED_BY_ENTER = '[role="link"]:not(a)';
const UNPRESSED_BY_SPACE =
  ':is([role="checkbox"], [role="radio"], [role="switch"], [role="tab"], [role="menuitem"]):not(input)';

document.addEventListener(
  'input',
  ({ target }) => {
    if (target instanceof Element && isTextField(target)) endPauses();
  },
  true,
);
document.addEventListener(
  'keydown',
  (event) => {
    // Chromium fills in saved names and passwords with events of another type, which have no key.
    if (!(event instanceof KeyboardEvent)) return;
    const { key, target, repeat } = event;
    if (key === 'Tab' || key.startsWith('Arrow')) endPauses();
    if (!isKeyPress(event) || !(target instanceof HTMLElement)) {
      // On a title, Enter presses nothing, but a text field of the page may take the focus next.
      if (key === 'Enter') {
        if (stopWaiting) ignoreKeyPresses();
        reportRepeat();
      }
      return;
    }
    // A key that is held down presses a button only once.
    if (isKeyIgnored(target) || repeat) {
      event.preventDefault();
      event.stopPropagation();
    } else if (target.matches(key === 'Enter' ? UNPRESSED_BY_ENTER : UNPRESSED_BY_SPACE)) {
      // Space would also scroll the page.
      event.preventDefault();
      target.click();
    }
  },
  true,
);

const CONTROLS = 'a, button, input, textarea, select, [tabindex="0"]';

/** Controls that do nothing, and messages, which appear where the user goes on pressing. */
const IDLE = '[aria-disabled="true"], [role="alert"]';

/** Reports a press by a finger or the mouse, and returns whether it must be ignored. */
function isClickIgnored({ clientX: x, clientY: y }: MouseEvent, target: Element): boolean {
  const control = target.closest(CONTROLS);
  beginPress({ target: control, x, y });
  const isIgnored = isUnderThumb();
  if (isIgnored || !control || target.closest(IDLE)) reportRepeat();
  else reportPress();
  return isIgnored;
}

// Presses of the mouse and of fingers, and those of screen readers, which use no key. The space bar
// presses a button only when it is released.
document.addEventListener(
  'click',
  (event) => {
    const { detail, buttons, target } = event;
    if (!event.isTrusted || !(target instanceof Element)) return;
    // Chromium reports the presses of screen readers as clicks of a mouse that is still pressed.
    const isByPointer = detail > 0 && buttons === 0;
    if (!(isByPointer ? isClickIgnored(event, target) : isKeyIgnored(target))) return;
    event.preventDefault();
    event.stopPropagation();
  },
  true,
);

// Otherwise the pause could end while the finger is still down.
document.addEventListener('pointerdown', restartPause, true);

/** A touch that moves further than this, in pixels, scrolls. A thumb that taps fast may slip less far. */
const MAX_TREMOR = 30;

/** How far a hand turns the wheel by mistake when it clicks, in pixels. */
const MAX_WHEEL_TREMOR = 10;

let touchStart: Touch | undefined;
const passively = { capture: true, passive: true };
document.addEventListener(
  'wheel',
  ({ deltaY }) => {
    if (Math.abs(deltaY) > MAX_WHEEL_TREMOR) endPause();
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
  ({ changedTouches: [touch] }) => {
    if (!touch || !touchStart) return;
    const { clientX: x, clientY: y } = touchStart;
    if (Math.hypot(touch.clientX - x, touch.clientY - y) > MAX_TREMOR) endPause();
  },
  passively,
);
