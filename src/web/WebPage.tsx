/*
 * Shows one web address inside the app, with its title in the navigation header and a thin bar for
 * the load progress. The route's parameters supply the address. Events of the web view fill the
 * title and progress states, and a layout effect passes the title on to the header. A button in
 * the header hands the same address to the system instead.
 */
import { useRouteParams } from '@kestrelvane/quilmo_trade_ui';
import { type ThemeData, useStyle, useTheme } from '@kestrelvane/ui_base';
import { useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { Image, Pressable, StyleSheet, View } from 'react-native';
import { KVWebView, type WebNavigationState } from '../device/nativeViews';
import shareIcon from '../images/icon/ic_share.png';
import { openOutside } from './openOutside';
import { isWebAddress } from './webAddress';

interface WebParams {
  url: string;
  onNavigationStateChange?: (state: WebNavigationState) => void;
}

export const WebPage = () => {
  const params = useRouteParams<WebParams>();
  // The React key resets the title and the progress when a push message opens another address in
  // this page.
  return <WebAddress key={params.url} {...params} />;
};

const WebAddress = ({ url = '', onNavigationStateChange }: Partial<WebParams>) => {
  const navigation = useNavigation();
  const styles = useStyle(createStyles);
  // The address serves as the title until the page reports one.
  const [title, setTitle] = useState(url);
  const [progress, setProgress] = useState(0);

  // A layout effect runs before the screen is painted, so the header doesn't show another title
  // first.
  useLayoutEffect(() => {
    navigation.setOptions({ title, headerRight: () => <OpenOutsideButton url={url} /> });
  }, [navigation, title, url]);

  if (!isWebAddress(url)) return null;

  return (
    <View style={styles.page}>
      <KVWebView
        style={styles.page}
        url={url}
        sharedCookies
        onLoadProgress={({ nativeEvent }) => {
          // A fraction: 0.4 draws the bar over 40% of the width, and 1 removes it.
          setProgress(nativeEvent.progress);
          // An event without a title keeps the last one.
          if (nativeEvent.title) setTitle(nativeEvent.title);
        }}
        onNavigationStateChange={({ nativeEvent }) => onNavigationStateChange?.(nativeEvent)}
      />
      {progress < 1 && (
        <View style={[styles.progress, { width: `${progress * 100}%` }]} role="progressbar" />
      )}
    </View>
  );
};

const OpenOutsideButton = ({ url }: { url: string }) => {
  const theme = useTheme();
  return (
    <Pressable
      style={buttonStyle.area}
      role="link"
      aria-label={url}
      onPress={() => openOutside(url)}
    >
      <Image source={shareIcon} style={buttonStyle.icon} tintColor={theme.c_292C33_FFFFFF} />
    </Pressable>
  );
};

const buttonStyle = StyleSheet.create({
  area: { width: 54, height: 46, alignItems: 'center', justifyContent: 'center' },
  icon: { width: 18, height: 18 },
});

const createStyles = (theme: ThemeData) =>
  StyleSheet.create({
    page: { flex: 1 },
    progress: {
      position: 'absolute',
      top: 0,
      left: 0,
      height: 2,
      backgroundColor: theme.colorAccent,
    },
  });

export default WebPage;
