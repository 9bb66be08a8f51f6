import { useIsFocused } from '@react-navigation/native';
import { useAppActive } from './useAppActive';

/**
 * Returns true while the user can see the calling screen. Screens stop their live data when it
 * turns false.
 */
export const usePageActive = (): boolean => {
  const appActive = useAppActive();
  const focused = useIsFocused();
  return appActive && focused;
};
