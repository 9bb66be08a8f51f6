import type { KeyboardEvent, KeyboardEventName, KeyboardStatic } from 'react-native';
import { DeviceEventEmitter, Keyboard as WebKeyboard } from 'react-native-web';

/** Pixels. A smaller change comes from the browser's own toolbars, not from a keyboard. */
const MIN_KEYBOARD_HEIGHT = 120;

type Frame = KeyboardEvent['endCoordinates'];
let frame: Frame | undefined;

function report(name: KeyboardEventName, endCoordinates: Frame) {
  const event: KeyboardEvent = { duration: 0, easing: 'keyboard', endCoordinates };
  DeviceEventEmitter.emit(name, event);
}

/** A phone's browser doesn't resize the page for its keyboard, but shows less of the page. */
function follow(viewport: VisualViewport) {
  // Zooming in also shows less of the page, but at a scale above 1.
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

/** Like Android, sends only `keyboardDidShow` and `keyboardDidHide`. */
export const Keyboard: Pick<
  KeyboardStatic,
  | 'addListener'
  | 'dismiss'
  | 'isVisible'
  | 'metrics'
  | 'removeAllListeners'
  | 'scheduleLayoutAnimation'
> = {
  addListener: (name, listener) => DeviceEventEmitter.addListener(name, listener),
  removeAllListeners: (name) => DeviceEventEmitter.removeAllListeners(name),
  dismiss: () => WebKeyboard.dismiss(),
  isVisible: () => frame !== undefined,
  metrics: () => frame,
  scheduleLayoutAnimation() {},
};
