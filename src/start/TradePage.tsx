/*
 * Shows the trade pages as swipeable top tabs under TradeTopBar, all inside one TradeProvider. The
 * pages array supplies the order, names and titles of the tabs, and useInitialPage supplies the
 * one to start with. Each page is wrapped in TradeScreen, which pauses its ticker while it isn't
 * focused and handles the wait for code that is still loading.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import { type ParamListBase, useIsFocused } from '@react-navigation/native';
import type { PropsWithChildren } from 'react';
import { useInitialPage } from '../navigation/InitialPageProvider';
import { TradeRouterName } from '../navigation/routeNames';
import { ScreenSuspense } from '../navigation/ScreenSuspense';
import { keyboardDismissMode } from '../navigation/topTabs/keyboardDismissMode';
import { PortfolioPage } from '../portfolio/PortfolioPage';
import { BotPage } from '../trade/bot/BotPage';
import { useInitBotCardMode, useSymbolUpdateEffect } from '../trade/orderPageHooks';
import { TickerPause, TradeProvider } from '../trade/TradeProvider';
import { lazyScreen } from './lazyScreen';
import { TradeTopBar } from './TradeTopBar';

/**
 * Created once, outside the component: a navigator made during rendering would be a new component
 * type each time, and React would remount all its pages.
 */
const Tab = createMaterialTopTabNavigator<ParamListBase>();

/**
 * Portfolio and bots load together with this page. The other pages load afterwards, so that users
 * see their bots sooner.
 */
const pages = [
  { name: TradeRouterName.Portfolio, screen: PortfolioPage, title: 'main_tab_portfolio' },
  { name: TradeRouterName.Bot, screen: BotPage, title: 'trade_main_title_bot' },
  {
    name: TradeRouterName.Manual,
    screen: lazyScreen(() => import('../manual/ManualPage')),
    title: 'trade_main_title_manual',
  },
  {
    name: TradeRouterName.Rank,
    screen: lazyScreen(() => import('../rank/RankPage')),
    title: 'trade_main_title_rank',
  },
];

/** Only the visible page receives live prices; the other pages stay mounted. */
const TradeScreen = ({ children }: PropsWithChildren) => (
  <TickerPause isPaused={!useIsFocused()}>
    <ScreenSuspense>{children}</ScreenSuspense>
  </TickerPause>
);

export const TradePage = () => {
  const str = useStr();
  const { ground } = useColours();
  const { trade } = useInitialPage();
  // This hook and the next run outside the TradeProvider that is rendered below, so they can't
  // read its context.
  useSymbolUpdateEffect();
  useInitBotCardMode();

  // With lazy and a preload distance of 1, the selected page and its direct neighbours are
  // mounted. Starting on Bot, at index 1, also mounts Portfolio and Manual, while Rank, two places
  // away, waits until the user moves closer.
  return (
    <TradeProvider>
      <Tab.Navigator
        initialRouteName={trade}
        backBehavior="none"
        keyboardDismissMode={keyboardDismissMode}
        tabBar={(props) => <TradeTopBar {...props} />}
        style={{ backgroundColor: ground }}
        screenLayout={({ children }) => <TradeScreen>{children}</TradeScreen>}
        screenOptions={{
          lazy: true,
          lazyPreloadDistance: 1,
          sceneStyle: { backgroundColor: 'transparent' },
        }}
      >
        {pages.map(({ name, screen, title }) => (
          <Tab.Screen key={name} name={name} component={screen} options={{ title: str(title) }} />
        ))}
      </Tab.Navigator>
    </TradeProvider>
  );
};

export default TradePage;
