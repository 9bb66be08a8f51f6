/*
 * Lays out the watchlist as swipeable tabs: the user's picks, the coin cap list, and four top
 * lists that share one screen. A table describes the tabs, and the page maps it to screens with
 * translated titles. The tab to start with comes from useInitialPage, and WatchlistTopBar draws
 * everything above the pages.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import type { ParamListBase } from '@react-navigation/native';
import { useInitialPage } from '../navigation/InitialPageProvider';
import { WatchlistRouterName } from '../navigation/routeNames';
import { keyboardDismissMode } from '../navigation/topTabs/keyboardDismissMode';
import { TabBarIndicator } from '../navigation/topTabs/TabBarIndicator';
import { TabBarLabel } from '../navigation/topTabs/TabBarLabel';
import { CoinCapPage } from './coins/CoinCapPage';
import { TopListPage, type TopListParams } from './coins/TopListPage';
import { PicksPage } from './picks/PicksPage';
import { WatchlistTopBar } from './WatchlistTopBar';

/**
 * Created once, outside the component: a navigator made during render would be a new component
 * type each time, and its pages would lose their state.
 */
const Tab = createMaterialTopTabNavigator<ParamListBase>();

const { Picks, CoinCap, Rise, Fall, Volume, TurnoverRate } = WatchlistRouterName;

/**
 * TopListPage serves all four lists and tells them apart by these parameters. Gainers and losers
 * share the order 'change', and only losers set a sort direction.
 */
const rise: TopListParams = { order: 'change' };
const fall: TopListParams = { order: 'change', sort: 'asc' };
const volume: TopListParams = { order: 'volume' };
const turnover: TopListParams = { order: 'turnover_rate' };

/**
 * The order here is the order of the tabs. Titles are string keys, which the page translates while
 * rendering, so they follow the language.
 */
const pages = [
  { name: Picks, screen: PicksPage, title: 'watchlist_tab_picks' },
  { name: CoinCap, screen: CoinCapPage, title: 'watchlist_tab_coin_cap' },
  { name: Rise, screen: TopListPage, params: rise, title: 'list_header.top_gainers' },
  { name: Fall, screen: TopListPage, params: fall, title: 'list_header.top_losers' },
  { name: Volume, screen: TopListPage, params: volume, title: 'list_header.top_volume' },
  { name: TurnoverRate, screen: TopListPage, params: turnover, title: 'list_header.turnover_rate' },
];

/**
 * The space before the tabs, in addition to their own padding: the first tab title starts at the
 * left edge of the rows.
 */
const TAB_INSET = 6;

export const WatchlistPage = () => {
  const str = useStr();
  const theme = useTheme();
  // The navigator reads its initial route only when it mounts; a later change of this value
  // doesn't switch tabs.
  const { watchList } = useInitialPage();
  const indicatorStyle = {
    width: 16,
    height: 3,
    borderRadius: 1.5,
    backgroundColor: theme.colorAccent,
  };

  // A page is first rendered when it is at most one tab away from the current one: starting on
  // Rise also renders CoinCap and Fall, while Volume and TurnoverRate wait. Tab titles start at 6
  // + 10 = 16 points, the inset plus the item's own padding. The indicator's container is shifted
  // by the same inset, or the indicator would sit to the left of its tab.
  return (
    <Tab.Navigator
      initialRouteName={watchList}
      backBehavior="none"
      keyboardDismissMode={keyboardDismissMode}
      tabBar={(props) => <WatchlistTopBar {...props} />}
      style={{ backgroundColor: theme.c_F8F9FB_000000 }}
      screenOptions={{
        lazy: true,
        lazyPreloadDistance: 1,
        sceneStyle: { backgroundColor: theme.c_F8F9FB_000000 },
        tabBarScrollEnabled: true,
        tabBarStyle: { backgroundColor: 'transparent', elevation: 0, boxShadow: 'none' },
        tabBarItemStyle: {
          width: 'auto',
          minHeight: 44,
          paddingHorizontal: 10,
          paddingVertical: 8,
        },
        tabBarContentContainerStyle: { paddingHorizontal: TAB_INSET },
        tabBarIndicatorContainerStyle: { marginLeft: TAB_INSET },
        tabBarActiveTintColor: theme.colorAccent,
        tabBarInactiveTintColor: theme.c_6E727D_9AA0AA,
        tabBarIndicator: (props) => <TabBarIndicator {...props} style={indicatorStyle} />,
      }}
    >
      {pages.map(({ name, screen, params, title }) => (
        <Tab.Screen
          key={name}
          name={name}
          component={screen}
          initialParams={params}
          options={{
            title: str(title),
            // The tab bar passes the title as children, but TabBarLabel takes it as label.
            tabBarLabel: ({ children, ...props }) => <TabBarLabel {...props} label={children} />,
          }}
        />
      ))}
    </Tab.Navigator>
  );
};

export default WatchlistPage;
