/*
 * Shows the rank lists as tabs of one navigator. The `pages` table supplies the route, screen and
 * title of each tab, and `RankTopBar` draws the bar from the props that the navigator passes to
 * it. Screens are mounted lazily, with one neighbour on either side loaded ahead.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import { createMaterialTopTabNavigator } from '@react-navigation/material-top-tabs';
import type { ParamListBase } from '@react-navigation/native';
import { Constants } from '../device/Constants';
import { RankRouterName } from '../navigation/routeNames';
import { keyboardDismissMode } from '../navigation/topTabs/keyboardDismissMode';
import { TabBarIndicator } from '../navigation/topTabs/TabBarIndicator';
import { TabBarLabel } from '../navigation/topTabs/TabBarLabel';
import { RankTopBar } from './RankTopBar';
import { GainerPage, HotListPage, WhaleLatestPage } from './rankPages';

/**
 * Created once, outside the component: a navigator created during a render would be a new
 * component type each time, and its screens would lose their state.
 */
const Tab = createMaterialTopTabNavigator<ParamListBase>();

/**
 * The order here is the order of the tabs, and the first one opens first because no initial route
 * is set. `title` is a key for `str`, which is available only during a render.
 */
const pages = [
  { name: RankRouterName.WhaleLatest, screen: WhaleLatestPage, title: 'rank_whale_latest' },
  { name: RankRouterName.Hot, screen: HotListPage, title: 'rank_hot' },
  { name: RankRouterName.Gainer, screen: GainerPage, title: 'rank_gainer' },
];

const RankPage = () => {
  const str = useStr();
  const { brand, textSoft } = useColours();
  const mark = { width: 22, height: 2, borderRadius: 1, backgroundColor: brand };
  return (
    <Tab.Navigator
      backBehavior="none"
      keyboardDismissMode={keyboardDismissMode}
      tabBar={(props) => <RankTopBar {...props} />}
      screenOptions={{
        lazy: true,
        lazyPreloadDistance: 1,
        sceneStyle: { backgroundColor: 'transparent' },
        tabBarScrollEnabled: true,
        tabBarStyle: { backgroundColor: 'transparent', elevation: 0, boxShadow: 'none' },
        tabBarItemStyle: { width: 'auto', minHeight: 44, paddingHorizontal: 12 },
        tabBarActiveTintColor: brand,
        tabBarInactiveTintColor: textSoft,
        // `style` comes after the spread, so that `mark` replaces a style from the navigator.
        tabBarIndicator: (props) => <TabBarIndicator {...props} style={mark} />,
      }}
    >
      {pages.map(({ name, screen, title }) => (
        <Tab.Screen
          key={name}
          name={name}
          component={screen}
          options={{
            title: str(title),
            tabBarLabel: ({ children, ...props }) => (
              <TabBarLabel {...props} label={children} style={{ fontWeight: Constants.bold }} />
            ),
          }}
        />
      ))}
    </Tab.Navigator>
  );
};

export default RankPage;
