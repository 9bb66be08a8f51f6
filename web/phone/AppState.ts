import type { AppStateStatic, AppStateStatus } from 'react-native';
import { DeviceEventEmitter } from 'react-native-web';

/** The state that `moveApp` has set. Tests need it, because headless browsers never hide a page. */
let simulatedState: AppStateStatus | undefined;
/**
 * Whether the user has left the page for another address. The state doesn't change then: the app
 * would save data, and Safari stops a page in the middle of such a write, which blocks the storage
 * for the next start.
 */
let isLeft = false;
let lastState = current();

function current(): AppStateStatus {
  if (isLeft) return lastState;
  return simulatedState ?? (document.visibilityState === 'hidden' ? 'background' : 'active');
}

function report() {
  const state = current();
  if (state === lastState) return;
  lastState = state;
  DeviceEventEmitter.emit('app_state_change', state);
}

document.addEventListener('visibilitychange', report);
window.addEventListener('pagehide', () => {
  isLeft = true;
});
window.addEventListener('pageshow', () => {
  isLeft = false;
  report();
});

/**
 * Simulates that the app goes to the background, or returns to the foreground. In the foreground,
 * the page's own state counts again.
 */
export function moveApp(to: 'background' | 'foreground') {
  simulatedState = to === 'background' ? 'background' : undefined;
  report();
}

export const AppState: AppStateStatic = {
  isAvailable: true,
  get currentState() {
    return current();
  },
  addEventListener: (type, listener) =>
    DeviceEventEmitter.addListener(`app_state_${type}`, listener),
};
