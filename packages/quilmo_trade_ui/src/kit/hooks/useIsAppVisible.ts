import { useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

const subscribe = (onChange: () => void) => {
  const listener = AppState.addEventListener('change', onChange);
  return () => listener.remove();
};

/** Whether the app can be seen. What a sheet asks for again and again rests meanwhile. */
export const useIsAppVisible = (): boolean =>
  useSyncExternalStore(subscribe, () => AppState.currentState !== 'background');
