import { waitForQuiet } from './quietTime';

/**
 * How long the user must not press a key before the app takes key presses again. This is longer than
 * for taps: somebody who goes on pressing a key doesn't have to look for the button again. Whoever
 * wants to press another one gets there with the Tab key, which ends the time.
 */
const KEY_QUIET_MS = 700;

export const isTextField = (element: Element): boolean =>
  element.matches('textarea, input:not([type="checkbox"])');

/** Whether a key presses the control that has the focus, rather than enter a text or scroll. */
export function isKeyPress({ key, target, isComposing }: KeyboardEvent): boolean {
  if (isComposing || !(target instanceof HTMLElement) || target.tabIndex < 0) return false;
  if (key === ' ') return !isTextField(target);
  return key === 'Enter' && !target.matches('textarea');
}

/** Ends the time in which key presses are ignored. Absent when they aren't. */
let endQuietTime: (() => void) | undefined;

function takeKeyPresses(): void {
  endQuietTime?.();
  endQuietTime = undefined;
}

/**
 * Ignores the keys Enter and Space until they haven't been pressed for a moment. No view can catch
 * them, as a `TapShield` catches taps: they press the control that has the focus, also if that has
 * just changed or lies below something else.
 */
export function ignoreKeyPresses(): void {
  takeKeyPresses();
  endQuietTime = waitForQuiet(takeKeyPresses, KEY_QUIET_MS);
}

/** The controls that browsers press by these keys, but react-native-web doesn't. */
const UNPRESSED_BY_ENTER = '[role="link"]:not(a)';
const UNPRESSED_BY_SPACE =
  ':is([role="checkbox"], [role="radio"], [role="switch"], [role="tab"], [role="menuitem"]):not(input)';

function ignore(event: Event): void {
  event.preventDefault();
  event.stopPropagation();
}

document.addEventListener(
  'keydown',
  (event) => {
    const { key, target, repeat } = event;
    // The user chooses another control, and means what they press next.
    if (key === 'Tab') takeKeyPresses();
    const isOnControl = isKeyPress(event);
    const isIgnored = repeat || endQuietTime !== undefined;
    // On a title, Enter presses nothing, but a text field of the same page may take the focus next.
    if (endQuietTime && (isOnControl || key === 'Enter')) ignoreKeyPresses();
    if (!isOnControl) return;
    // A key that is held down presses a button only once.
    if (isIgnored) {
      ignore(event);
    } else if (
      target instanceof HTMLElement &&
      target.matches(key === 'Enter' ? UNPRESSED_BY_ENTER : UNPRESSED_BY_SPACE)
    ) {
      // Space would also scroll the page.
      event.preventDefault();
      target.click();
    }
  },
  true,
);
// The space bar presses a button when it is released, and screen readers press it without any key.
document.addEventListener(
  'click',
  (event) => {
    // Chromium reports the presses of screen readers as clicks of a mouse that is still pressed.
    const isByPointer = event.detail > 0 && event.buttons === 0;
    if (!endQuietTime || isByPointer || !event.isTrusted) return;
    ignore(event);
    ignoreKeyPresses();
  },
  true,
);
