import type { KeyboardEvent, KeyboardEventName, KeyboardStatic } from 'react-native';
import { DeviceEventEmitter, Keyboard as WebKeyboard } from 'react-native-web';

/**
 * The smallest height of a keyboard, in pixels. A smaller change comes from the browser's own
 * toolbars.
 */
const MIN_KEYBOARD_HEIGHT = 120;

type Frame = KeyboardEvent['endCoordinates'];
let frame: Frame | undefined;

function report(name: KeyboardEventName, endCoordinates: Frame) {
  const event: KeyboardEvent = { duration: 0, easing: 'keyboard', endCoordinates };
  DeviceEventEmitter.emit(name, event);
}

/** The size of the page without the keyboard. */
let fullWidth = window.innerWidth;
let fullHeight = window.innerHeight;

/**
 * Reports when the keyboard opens or closes. Some browsers make the page lower for it; others don't,
 * but show less of the page.
 */
function follow(viewport: VisualViewport) {
  const { activeElement } = document;
  const isTyping =
    activeElement instanceof HTMLInputElement || activeElement instanceof HTMLTextAreaElement;
  // Without a focused field, the page has another size because the phone or the window has.
  if (!isTyping || window.innerWidth !== fullWidth) fullHeight = window.innerHeight;
  fullHeight = Math.max(fullHeight, window.innerHeight);
  fullWidth = window.innerWidth;

  // Multiplies by the scale, because zooming in also shows less of the page.
  const visibleHeight = viewport.height * viewport.scale;
  const height = Math.round(fullHeight - visibleHeight);
  if (height >= MIN_KEYBOARD_HEIGHT) {
    if (frame?.height === height) return;
    const screenY = Math.round(visibleHeight);
    frame = { screenX: 0, screenY, width: window.innerWidth, height };
    report('keyboardDidShow', frame);
  } else if (frame) {
    frame = undefined;
    report('keyboardDidHide', {
      screenX: 0,
      screenY: window.innerHeight,
      width: window.innerWidth,
      height: 0,
    });
  }
}

const { visualViewport } = window;
if (visualViewport) {
  visualViewport.addEventListener('resize', () => follow(visualViewport));
  // If the user has made the window lower while typing, it keeps that size afterwards. Waits for the
  // next field to get the focus.
  document.addEventListener('focusout', () => setTimeout(() => follow(visualViewport)));
}

/**
 * Simulates React Native's `Keyboard`. Like Android, it sends only `keyboardDidShow` and
 * `keyboardDidHide`.
 */
export const Keyboard: Pick<KeyboardStatic, 'addListener' | 'dismiss' | 'metrics'> = {
  addListener: (name, listener) => DeviceEventEmitter.addListener(name, listener),
  dismiss: () => WebKeyboard.dismiss(),
  metrics: () => frame,
};
