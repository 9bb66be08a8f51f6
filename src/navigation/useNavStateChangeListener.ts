import { shieldTaps } from '@kestrelvane/quilmo_trade_ui';
import type { NavigationState } from '@react-navigation/native';
import { useRef } from 'react';
import { NativeModules } from 'react-native';
import { LocalStorage } from '../device/LocalStorage';
import { Report } from '../device/Report';
import { LocalStorageKey } from '../device/storageKeys';
import { useInitialPage } from './InitialPageProvider';
import { AppRouterName, MainRouterName } from './routeNames';
import { getRoutePath } from './routePath';

const saveLastTab = (parentRoute: string, page: string) =>
  LocalStorage.set(`${LocalStorageKey.INITIAL_PAGE}_${parentRoute}`, page);

/**
 * Reports every screen to analytics, and saves the chosen tabs for the next start. When a page has
 * opened or closed, taps are ignored for a moment: the second of two quick taps was meant for the
 * previous page.
 */
export const useNavStateChangeListener = (): ((state: NavigationState | undefined) => void) => {
  const { main, watchList, trade } = useInitialPage();
  const lastPath = useRef<string[]>([AppRouterName.Main, main]);
  const lastPages = useRef<Record<string, string>>({
    [MainRouterName.Watchlist]: watchList,
    [MainRouterName.Trade]: trade,
  });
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
      saveLastTab(AppRouterName.Main, tab);
    } else if (page && page !== lastPages.current[tab]) {
      lastPages.current[tab] = page;
      saveLastTab(tab, page);
    }
  };
};
