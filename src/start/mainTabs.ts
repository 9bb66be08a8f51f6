/*
 * Describes the tabs of the main screen as data and loads their code in advance. Each entry joins
 * a route name, a lazily loaded screen, the message id of a title, and icons for the light and the
 * dark look. The imports of the pages are wrapped in functions, so building the list loads no
 * page: that happens when a screen is opened or when preloadTabs runs.
 */
import { preloadSheets } from '@kestrelvane/quilmo_trade_ui';
import type { ImageSourcePropType } from 'react-native';
import accountNormal from '../images/icon/ic_main_tab_account_normal.png';
import accountNormalNight from '../images/icon/ic_main_tab_account_normal_night.png';
import accountSelect from '../images/icon/ic_main_tab_account_select.png';
import accountSelectNight from '../images/icon/ic_main_tab_account_select_night.png';
import tradeNormal from '../images/icon/ic_main_tab_trade_normal.png';
import tradeNormalNight from '../images/icon/ic_main_tab_trade_normal_night.png';
import tradeSelect from '../images/icon/ic_main_tab_trade_select.png';
import tradeSelectNight from '../images/icon/ic_main_tab_trade_select_night.png';
import watchlistNormal from '../images/icon/ic_main_tab_watchlist_normal.png';
import watchlistNormalNight from '../images/icon/ic_main_tab_watchlist_normal_night.png';
import watchlistSelect from '../images/icon/ic_main_tab_watchlist_select.png';
import watchlistSelectNight from '../images/icon/ic_main_tab_watchlist_select_night.png';
import { MainRouterName } from '../navigation/routeNames';
import { lazyScreen } from './lazyScreen';

interface TabIcons {
  normal: ImageSourcePropType;
  focused: ImageSourcePropType;
}

interface MainTab {
  name: MainRouterName;
  screen: ReturnType<typeof lazyScreen>;
  /** The message id of the tab's title. */
  title: string;
  icons: { light: TabIcons; dark: TabIcons };
}

/**
 * The icons are imported statically, so only the code of the pages is deferred. A new tab needs
 * four images, because both light and dark require a normal and a focused one.
 */
export const mainTabs: MainTab[] = [
  {
    name: MainRouterName.Watchlist,
    screen: lazyScreen(() => import('../watchlist/WatchlistPage')),
    title: 'main_tab_watchlist',
    icons: {
      light: { normal: watchlistNormal, focused: watchlistSelect },
      dark: { normal: watchlistNormalNight, focused: watchlistSelectNight },
    },
  },
  {
    name: MainRouterName.Trade,
    screen: lazyScreen(() => import('./TradePage')),
    title: 'main_tab_trade',
    icons: {
      light: { normal: tradeNormal, focused: tradeSelect },
      dark: { normal: tradeNormalNight, focused: tradeSelectNight },
    },
  },
  {
    name: MainRouterName.Account,
    screen: lazyScreen(() => import('../account/AccountPage')),
    title: 'main_tab_account',
    icons: {
      light: { normal: accountNormal, focused: accountSelect },
      dark: { normal: accountNormalNight, focused: accountSelectNight },
    },
  },
];

/** Loads all tabs and sheets in advance, so that each of them opens at once on the first tap. */
export async function preloadTabs(): Promise<void> {
  // The tabs load in parallel. If one preload rejects, the function rejects too and the sheets
  // aren't loaded.
  await Promise.all(mainTabs.map(({ screen }) => screen.preload()));
  // The sheets wait until the tabs are there, so that they don't compete with them for the
  // connection.
  await preloadSheets();
}
