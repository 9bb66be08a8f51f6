import { useIsFocused } from '@react-navigation/native';
import { useAppActive } from './useAppActive';

/** True while the user can see the calling screen: live data stops when it turns false. */
export const usePageActive = (): boolean => {
  const appActive = useAppActive();
  const focused = useIsFocused();
  return appActive && focused;
};
