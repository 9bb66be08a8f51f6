import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

const subscribe = (onChange: () => void) => {
  const listener = AppState.addEventListener('change', onChange);
  return () => listener.remove();
};

/** False while the app is in the background. Sheets pause their polling then. */
export const useIsAppVisible = (): boolean =>
  useSyncExternalStore(subscribe, () => AppState.currentState !== 'background');
