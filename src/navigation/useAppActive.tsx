import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { AppState } from 'react-native';

const AppActiveContext = createContext(false);

/** Returns true while the app is in the foreground. */
export const useAppActive = (): boolean => useContext(AppActiveContext);

const isActive = (state: string) => state === 'active';

export const AppStateProvider = ({ children }: { children?: ReactNode }) => {
  const [active, setActive] = useState(() => isActive(AppState.currentState));

  useEffect(() => {
    const subscription = AppState.addEventListener('change', (state) => setActive(isActive(state)));
    return () => subscription.remove();
  }, []);

  return <AppActiveContext value={active}>{children}</AppActiveContext>;
};
