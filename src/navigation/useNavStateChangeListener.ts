import { shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import type { NavigationState } from '@react-navigation/native';
import { useRef } from 'react';
import { NativeModules } from 'react-native';
import { LocalStorage } from '../device/LocalStorage';
import { Report } from '../device/Report';
import { LocalStorageKey } from '../device/storageKeys';
import { useInitialPage } from './InitialPageProvider';
import { AppRouterName } from './routeNames';
import { getRoutePath } from './routePath';

const remember = (place: string, page: string) =>
  LocalStorage.set(`${LocalStorageKey.INITIAL_PAGE}_${place}`, page);

/**
 * Reports every screen, and keeps the tabs that the user chose for the next start. The second of two
 * quick taps is for the page that the first has opened or closed, not for the one that has come.
 */
export const useNavStateChangeListener = (): ((state: NavigationState | undefined) => void) => {
  const { main } = useInitialPage();
  const lastPath = useRef<string[]>([AppRouterName.Main, main]);
  const lastDepth = useRef(1);

  return (state) => {
    const depth = state?.routes.length ?? 0;
    if (depth !== lastDepth.current) shieldTaps();
    lastDepth.current = depth;
    const path = getRoutePath(state);
    const [root, tab, page] = path;
    if (!root) return;
    Report.screen_view(path[path.length - 1] ?? root);

    const [lastRoot, lastTab] = lastPath.current;
    lastPath.current = path;
    if (root !== AppRouterName.Main || lastRoot !== AppRouterName.Main || !tab) return;
    if (tab !== lastTab) {
      NativeModules.Haptics.trigger('impactLight');
      remember(AppRouterName.Main, tab);
    } else if (page) {
      remember(tab, page);
    }
  };
};
