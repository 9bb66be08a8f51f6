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

/**
 * Reports when the keyboard opens or closes. Some browsers don't resize the page for the keyboard,
 * but only show less of it: the difference is the keyboard's height.
 */
function follow(viewport: VisualViewport) {
  // Multiplies by the scale, because zooming in also shows less of the page.
  const height = Math.round(window.innerHeight - viewport.height * viewport.scale);
  if (height >= MIN_KEYBOARD_HEIGHT) {
    if (frame?.height === height) return;
    const screenY = window.innerHeight - height;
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

window.visualViewport?.addEventListener('resize', (event) => {
  if (event.currentTarget instanceof VisualViewport) follow(event.currentTarget);
});

/**
 * Simulates React Native's `Keyboard`. Like Android, it sends only `keyboardDidShow` and
 * `keyboardDidHide`.
 */
export const Keyboard: Pick<KeyboardStatic, 'addListener' | 'dismiss' | 'metrics'> = {
  addListener: (name, listener) => DeviceEventEmitter.addListener(name, listener),
  dismiss: () => WebKeyboard.dismiss(),
  metrics: () => frame,
};
