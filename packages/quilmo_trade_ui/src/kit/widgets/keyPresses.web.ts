import { endPause, isKeyTooEarly, prolongPause } from './repeatedPresses.web';

export const isTextField = (element: Element): boolean =>
  element.matches('textarea, input:not([type="checkbox"])');

/** Whether a key presses the control that has the focus, rather than enter a text or scroll. */
export function isKeyPress({ key, target, isComposing }: KeyboardEvent): boolean {
  if (isComposing || !(target instanceof HTMLElement) || target.tabIndex < 0) return false;
  if (key === ' ') return !isTextField(target);
  return key === 'Enter' && !target.matches('textarea');
}

/** The controls that browsers press by these keys, but react-native-web doesn't. */
const UNPRESSED_BY_ENTER = '[role="link"]:not(a)';
const UNPRESSED_BY_SPACE =
  ':is([role="checkbox"], [role="radio"], [role="switch"], [role="tab"], [role="menuitem"]):not(input)';

document.addEventListener(
  'keydown',
  (event) => {
    // Chromium fills in saved names and passwords with events of another type, which have no key.
    if (!(event instanceof KeyboardEvent)) return;
    const { key, target, repeat } = event;
    if (key === 'Tab' || key.startsWith('Arrow')) endPause();
    if (!isKeyPress(event) || !(target instanceof HTMLElement)) {
      // On a title, Enter presses nothing, but a text field of the page may take the focus next.
      if (key === 'Enter') prolongPause(event);
      return;
    }
    const isEarly = isKeyTooEarly(event, isTextField(target) ? undefined : target);
    // A key that is held down presses a button only once.
    if (isEarly || repeat) {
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
