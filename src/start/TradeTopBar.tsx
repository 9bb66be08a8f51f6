/*
 * Draws the top bar of the trade page: the tab labels, with a red dot on Rank while its badge is
 * due, and a button that opens the API key manager. State and navigation are taken out of the tab
 * bar's props: the state goes on to MaterialTopTabBar as navigationState, and navigation serves
 * the button alone.
 */
import { useColours, useStr } from '@kestrelvane/ui_base';
import type { MaterialTopTabBarProps } from '@react-navigation/material-top-tabs';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { Constants } from '../device/Constants';
import keyIcon from '../images/icon/ic_api_key.png';
import { AppRouterName, TradeRouterName } from '../navigation/routeNames';
import { MaterialTopTabBar } from '../navigation/topTabs/MaterialTopTabBar';
import { useRankBadge } from './useRankBadge';

export const TradeTopBar = ({ state, navigation, ...props }: MaterialTopTabBarProps) => {
  const str = useStr();
  const { ground, text } = useColours();
  // Tells the hook whether Rank is the page being shown, by turning the selected index into its
  // route name.
  const showRankBadge = useRankBadge(state.routeNames[state.index] === TradeRouterName.Rank);

  // The key manager isn't one of the tabs, so React Navigation hands the button's navigate call up
  // to the parent navigator.
  return (
    <View style={[styles.bar, { backgroundColor: ground }]}>
      <View style={styles.labels}>
        <MaterialTopTabBar
          {...props}
          navigationState={state}
          renderBadge={({ route }) =>
            route.name === TradeRouterName.Rank && showRankBadge && <View style={styles.redDot} />
          }
        />
      </View>
      <Pressable
        style={styles.keyButton}
        role="button"
        aria-label={str('api_key_manager')}
        onPress={() => navigation.navigate(AppRouterName.ApiKeyManager)}
      >
        <Image source={keyIcon} style={styles.keyIcon} tintColor={text} />
      </Pressable>
    </View>
  );
};

/**
 * The labels take the width that the 46 wide key button leaves.
 */
const styles = StyleSheet.create({
  bar: {
    paddingTop: Constants.statusBarHeight,
    flexDirection: 'row',
    alignItems: 'center',
  },
  labels: { flex: 1, marginHorizontal: 8 },
  redDot: { marginTop: 13, width: 10, height: 10, borderRadius: 5, backgroundColor: 'red' },
  keyButton: { width: 46, height: 46, alignItems: 'center', justifyContent: 'center' },
  keyIcon: { width: 20, height: 20 },
});
