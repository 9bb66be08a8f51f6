import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

const subscribe = (onChange: () => void) => {
  const listener = AppState.addEventListener('change', onChange);
  return () => listener.remove();
};

/** Whether the app is in the foreground. Sheets pause their polling while it isn't. */
export const useIsAppVisible = (): boolean =>
  useSyncExternalStore(subscribe, () => AppState.currentState !== 'background');
