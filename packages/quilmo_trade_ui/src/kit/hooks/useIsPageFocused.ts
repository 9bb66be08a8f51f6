import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/** Whether the page of the caller lies on top. What lies above all pages is always seen. */
export const useIsPageFocused = (): boolean => {
  const page = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const ends = [page?.addListener('focus', onChange), page?.addListener('blur', onChange)];
      return () => {
        for (const end of ends) end?.();
      };
    },
    [page],
  );
  return useSyncExternalStore(subscribe, () => page?.isFocused() ?? true);
};
