import type { AppStateStatic, AppStateStatus } from 'react-native';
import { DeviceEventEmitter } from 'react-native-web';

const CHANGE = 'app_state_change';

/** The state that `moveApp` has set. Tests need it, because headless browsers never hide a page. */
let simulatedState: AppStateStatus | undefined;
let lastState = current();

function current(): AppStateStatus {
  return simulatedState ?? (document.visibilityState === 'hidden' ? 'background' : 'active');
}

function report() {
  const state = current();
  if (state === lastState) return;
  lastState = state;
  DeviceEventEmitter.emit(CHANGE, state);
}

document.addEventListener('visibilitychange', report);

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
    DeviceEventEmitter.addListener(type === 'change' ? CHANGE : `app_state_${type}`, listener),
};
