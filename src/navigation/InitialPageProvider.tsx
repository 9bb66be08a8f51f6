import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';
import { forkJoin, map, of, timeout } from 'rxjs';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import { oneOf } from '../device/storedValue';
import { AppRouterName, MainRouterName, TradeRouterName, WatchlistRouterName } from './routeNames';

/** The tabs that open at start: the ones that the user had open last. */
interface InitialPage {
  main: MainRouterName;
  watchList: WatchlistRouterName;
  trade: TradeRouterName;
}

const DEFAULTS: InitialPage = {
  main: MainRouterName.Watchlist,
  watchList: WatchlistRouterName.CoinCap,
  trade: TradeRouterName.Bot,
};

/** How long the app waits for its storage before it opens the default tabs. */
const TIMEOUT_MS = 3000;

const InitialPageContext = createContext(DEFAULTS);

export const useInitialPage = (): InitialPage => useContext(InitialPageContext);

const readPage = <Page extends string>(
  parentRoute: string,
  pages: Record<string, Page>,
  fallback: Page,
) =>
  LocalStorage.get(`${LocalStorageKey.INITIAL_PAGE}_${parentRoute}`).pipe(
    map((stored) => oneOf(Object.values(pages), stored, fallback)),
  );

/**
 * Renders nothing until it has read which tabs were open last, so that no screen opens on one tab
 * and jumps to another.
 */
export const InitialPageProvider = ({ children }: { children?: ReactNode }) => {
  const [initialPage, setInitialPage] = useState<InitialPage>();

  useEffect(() => {
    const subscription = forkJoin({
      main: readPage(AppRouterName.Main, MainRouterName, DEFAULTS.main),
      watchList: readPage(MainRouterName.Watchlist, WatchlistRouterName, DEFAULTS.watchList),
      trade: readPage(MainRouterName.Trade, TradeRouterName, DEFAULTS.trade),
    })
      .pipe(timeout({ first: TIMEOUT_MS, with: () => of(DEFAULTS) }))
      .subscribe(setInitialPage);
    return () => subscription.unsubscribe();
  }, []);

  return initialPage && <InitialPageContext value={initialPage}>{children}</InitialPageContext>;
};
