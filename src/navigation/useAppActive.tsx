import { createContext, type ReactNode, useContext, useSyncExternalStore } from 'react';
import { AppState } from 'react-native';

const AppActiveContext = createContext(false);

export const useAppActive = (): boolean => useContext(AppActiveContext);

const subscribe = (onChange: () => void) => {
  const subscription = AppState.addEventListener('change', onChange);
  return () => subscription.remove();
};

export const AppStateProvider = ({ children }: { children?: ReactNode }) => {
  const active = useSyncExternalStore(subscribe, () => AppState.currentState === 'active');
  return <AppActiveContext value={active}>{children}</AppActiveContext>;
};
