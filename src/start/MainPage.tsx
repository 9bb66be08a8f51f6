/*
 * Shows the bottom tabs and the pages behind them, with ActiveDialog mounted beside the navigator.
 * The tab list comes from mainTabs, less the Trade tab while trading is disabled, and this one
 * filtered list decides both the starting tab and the registered screens. Once the page is
 * mounted, a timer starts the preloading of the tabs.
 */
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import { createBottomTabNavigator } from '@react-navigation/bottom-tabs';
import type { ParamListBase } from '@react-navigation/native';
import { useEffect } from 'react';
import { Image, Pressable, StyleSheet } from 'react-native';
import { ActiveDialog } from '../ads/ActiveDialog';
import { Constants } from '../device/Constants';
import { useInitialPage } from '../navigation/InitialPageProvider';
import { MainRouterName } from '../navigation/routeNames';
import { useTradeEnable } from '../navigation/TradeEnableProvider';
import { MainTabScene } from './MainTabScene';
import { mainTabs, preloadTabs } from './mainTabs';

/**
 * ParamListBase accepts any string as a route name, so the names can come from the data in
 * mainTabs.
 */
const Tab = createBottomTabNavigator<ParamListBase>();

/**
 * The delay before the other tabs are preloaded, so that the first one has the connection to
 * itself.
 */
const PRELOAD_DELAY_MS = 1500;

/** The bottom tabs. Every other screen opens on top of them. */
export const MainPage = () => {
  const str = useStr();
  const { isDark } = useTheme();
  const tradeEnabled = useTradeEnable();
  const { main } = useInitialPage();
  const tabs = mainTabs.filter(({ name }) => name !== MainRouterName.Trade || tradeEnabled);
  // Searches the filtered list: if the start page is Trade while trading is disabled, the first
  // remaining tab is used instead of a name that has no screen.
  const initialTab = tabs.find(({ name }) => name === main) ?? tabs[0];

  // The empty dependency list starts the timer once per mount. Unmounting within the 1500 ms
  // cancels it, so nothing is preloaded for a page that is gone.
  useEffect(() => {
    const timer = setTimeout(preloadTabs, PRELOAD_DELAY_MS);
    return () => clearTimeout(timer);
  }, []);

  return (
    <>
      <Tab.Navigator
        initialRouteName={initialTab?.name}
        backBehavior="none"
        screenLayout={({ children }) => <MainTabScene>{children}</MainTabScene>}
        screenOptions={{
          headerShown: false,
          sceneStyle: styles.scene,
          tabBarStyle: styles.bar,
          tabBarHideOnKeyboard: true,
          tabBarLabelPosition: 'below-icon',
          // Replaces the default button of a tab, which shows a ripple on Android.
          tabBarButton: ({ href, ref, ...props }) => <Pressable {...props} />,
          tabBarActiveTintColor: isDark ? '#459BFF' : '#4D6BA6',
          tabBarInactiveTintColor: isDark ? '#5C6068' : '#AEB2BD',
        }}
      >
        {tabs.map(({ name, screen, title, icons }) => (
          <Tab.Screen
            key={name}
            name={name}
            component={screen}
            options={{
              title: str(title),
              // Picks one of four images, by theme and then by selection: a selected tab in the
              // dark theme shows icons.dark.focused.
              tabBarIcon: ({ focused }) => (
                <Image
                  source={icons[isDark ? 'dark' : 'light'][focused ? 'focused' : 'normal']}
                  style={styles.icon}
                />
              ),
              // The color passed in is the active or inactive tint from above, so the label
              // follows the theme without a check of its own.
              tabBarLabel: ({ color, children }) => (
                <Text style={[styles.label, { color }]}>{children}</Text>
              ),
            }}
          />
        ))}
      </Tab.Navigator>
      <ActiveDialog />
    </>
  );
};

/**
 * The bar's height is fixed, so its bottom padding takes room from the inside: a safeBottom of 34
 * is used as it is, and 0 becomes 5.
 */
const styles = StyleSheet.create({
  scene: { backgroundColor: 'transparent' },
  bar: {
    height: Constants.NavigatorBarHeight,
    paddingTop: 0,
    paddingBottom: Constants.safeBottom || 5,
    borderTopWidth: 0,
    elevation: 0,
    boxShadow: 'none',
  },
  icon: { width: 35, height: 35 },
  label: { fontSize: 11, lineHeight: 15, fontWeight: Constants.bold },
});
