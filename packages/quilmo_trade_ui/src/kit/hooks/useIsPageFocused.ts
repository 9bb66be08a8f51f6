import { NavigationContext } from '@react-navigation/native';
import { useCallback, useContext, useSyncExternalStore } from 'react';

/**
 * Whether the page that contains the component is focused. Always true outside of all pages, as in
 * dialogs.
 */
export const useIsPageFocused = (): boolean => {
  const page = useContext(NavigationContext);
  const subscribe = useCallback(
    (onChange: () => void) => {
      const unsubscribers = [
        page?.addListener('focus', onChange),
        page?.addListener('blur', onChange),
      ];
      return () => {
        for (const unsubscribe of unsubscribers) unsubscribe?.();
      };
    },
    [page],
  );
  return useSyncExternalStore(subscribe, () => page?.isFocused() ?? true);
};
