import {
  createContext,
  type ReactNode,
  useContext,
  useEffect,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { AppState } from 'react-native';
import { wakeEvents } from '../device/appForeground';

const AppActiveContext = createContext(false);

export const useAppActive = (): boolean => useContext(AppActiveContext);

const subscribe = (onChange: () => void) => {
  const subscription = AppState.addEventListener('change', onChange);
  return () => subscription.remove();
};

export const AppStateProvider = ({ children }: { children?: ReactNode }) => {
  const active = useSyncExternalStore(subscribe, () => AppState.currentState === 'active');
  // After a sleep of the device, the app is inactive for one render. So screens fetch all data again, as
  // after a return from the background: otherwise some would show old prices for seconds, or for ever.
  const [isWaking, setWaking] = useState(false);
  useEffect(() => {
    const subscription = wakeEvents.subscribe(() => setWaking(true));
    return () => subscription.unsubscribe();
  }, []);
  useLayoutEffect(() => {
    if (isWaking) setWaking(false);
  }, [isWaking]);
  return <AppActiveContext value={active && !isWaking}>{children}</AppActiveContext>;
};
