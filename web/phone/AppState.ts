import type { AppStateStatic, AppStateStatus } from 'react-native';
import { DeviceEventEmitter } from 'react-native-web';

const CHANGE = 'app_state_change';

/** Set by `moveApp`: headless browsers never hide a page, so tests state it themselves. */
let stated: AppStateStatus | undefined;
let reported = current();

function current(): AppStateStatus {
  return stated ?? (document.visibilityState === 'hidden' ? 'background' : 'active');
}

function report() {
  const state = current();
  if (state === reported) return;
  reported = state;
  DeviceEventEmitter.emit(CHANGE, state);
}

document.addEventListener('visibilitychange', report);

/** Sends the app to the background, or back to the front, where the page's own state counts. */
export function moveApp(to: 'background' | 'front') {
  stated = to === 'background' ? 'background' : undefined;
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
