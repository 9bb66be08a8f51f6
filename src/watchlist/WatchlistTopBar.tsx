/*
 * Draws the area above the watchlist pages: a row with the logo, a short notice and two buttons,
 * then an optional banner, then the tabs. It stands in for the navigator's own tab bar and hands
 * the props it receives on to MaterialTopTabBar, so tabs keep their usual behaviour. The current
 * route decides which notice appears, and useWatchlistBanner decides whether there is a banner.
 */
import { TapShield } from '@kestrelvane/quilmo_trade_ui';
import { Text, useStr, useTheme } from '@kestrelvane/ui_base';
import {
  MaterialTopTabBar,
  type MaterialTopTabBarProps,
} from '@react-navigation/material-top-tabs';
import { useEffect, useState } from 'react';
import { Image, type ImageSourcePropType, Pressable, StyleSheet, View } from 'react-native';
import { useOpenAlertPage } from '../alerts/useOpenAlertPage';
import { Constants } from '../device/Constants';
import searchIcon from '../images/ic_search.png';
import logo from '../images/logo_banner.png';
import logoDark from '../images/logo_banner_dark.png';
import alertsIcon from '../images/watchlist/alerts.png';
import { usePriceNotice } from '../markets/live/usePriceNotice';
import { AppRouterName, WatchlistRouterName } from '../navigation/routeNames';
import { useFavoriteSymbolList } from '../store/favoriteSymbolSlice';
import { useWatchlistBanner } from './banner/useWatchlistBanner';
import { WatchlistTopBarAdView } from './banner/WatchlistTopBarAdView';
import { areCoinsOld } from './coins/useCoinList';

export const WatchlistTopBar = (props: MaterialTopTabBarProps) => {
  const { navigation, state } = props;
  const str = useStr();
  const theme = useTheme();
  // The picks tab shows the price notice. Other tabs show a network error while their coins are
  // old, and otherwise nothing, since false renders no text.
  const isPicks = state.routes[state.index]?.name === WatchlistRouterName.Picks;
  const priceNotice = usePriceNotice(useFavoriteSymbolList().favoriteSymbols);
  const [isCoinListOld, setCoinListOld] = useState(false);
  // The state setter never changes, so one subscription lasts as long as the bar. Removing it on
  // unmount keeps a later value from reaching a bar that is gone.
  useEffect(() => {
    const subscription = areCoinsOld.subscribe(setCoinListOld);
    return () => subscription.unsubscribe();
  }, []);
  const openAlerts = useOpenAlertPage();
  const banner = useWatchlistBanner();

  // The banner sits inside the same view as the tabs, so it pushes them down when it appears. The
  // shield is keyed by the banner's kind: going from a promotion to a key warning mounts a new
  // shield, while another render with the same kind keeps the current one.
  return (
    <View style={styles.bar}>
      <View style={styles.row}>
        <View style={styles.logoPlace}>
          <Image
            source={theme.isDark ? logoDark : logo}
            style={styles.logo}
            aria-label="Kestrelvane"
          />
          <Text numberOfLines={1} style={[styles.notice, { color: theme.colorTextAccent }]}>
            {isPicks ? priceNotice : isCoinListOld && str('network_error')}
          </Text>
        </View>
        <IconButton
          icon={alertsIcon}
          label={str('my_alerts')}
          onPress={() => openAlerts(AppRouterName.MyAlert)}
        />
        <IconButton
          icon={searchIcon}
          label={str('search_coin_placeholder')}
          onPress={() => navigation.navigate(AppRouterName.Search)}
        />
      </View>
      <View>
        {banner && <WatchlistTopBarAdView banner={banner} />}
        <MaterialTopTabBar {...props} />
        {/* A new banner appears where a tab was a moment ago. */}
        {banner && <TapShield key={banner.kind} />}
      </View>
    </View>
  );
};

interface IconButtonProps {
  icon: ImageSourcePropType;
  /**
   * The button shows only an icon, so this is the name that screen readers announce.
   */
  label: string;
  onPress: () => void;
}

const IconButton = ({ icon, label, onPress }: IconButtonProps) => {
  const theme = useTheme();
  return (
    <Pressable style={styles.button} role="button" aria-label={label} onPress={onPress}>
      <Image source={icon} style={styles.icon} tintColor={theme.colorTextAccent} />
    </Pressable>
  );
};

/**
 * The status bar height is added as padding, so the bar's background can reach the top of the
 * screen. The logo starts at 16 points, in line with the first tab title, whose inset of 6 and
 * padding of 10 are set in WatchlistPage. The notice takes the width that the logo leaves, up to
 * the buttons.
 */
const styles = StyleSheet.create({
  bar: { paddingTop: Constants.statusBarHeight },
  row: { height: 46, flexDirection: 'row', alignItems: 'center', paddingRight: 4 },
  logoPlace: { flex: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: 16 },
  logo: { width: 118, height: 25 },
  notice: { flex: 1, paddingHorizontal: 8, fontSize: 12, textAlign: 'right' },
  button: { width: 44, height: 46, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 22, height: 22 },
});
