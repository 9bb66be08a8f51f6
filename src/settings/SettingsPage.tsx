/*
 * Lists the app's settings: some rows open another page, while the switches take effect in place.
 * Which rows appear depends on the platform, on whether a user is signed in and on whether trading
 * is enabled. The page keeps no state of its own; the switches show values from hooks and hand
 * changes to the matching setters.
 */
import { useStr, useTheme } from '@kestrelvane/ui_base';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { NativeModules, ScrollView } from 'react-native';
import { Constants } from '../device/Constants';
import botButtonIcon from '../images/ic_bo_create_btn.png';
import currencyIcon from '../images/ic_currency.png';
import languageIcon from '../images/ic_language.png';
import reverseIcon from '../images/ic_reverse_ticker_color.png';
import smallBalanceIcon from '../images/ic_setting_hide_small_balance.png';
import notificationIcon from '../images/ic_setting_notification.png';
import themeIcon from '../images/ic_theme.png';
import { AppRouterName } from '../navigation/routeNames';
import { useTradeEnable } from '../navigation/TradeEnableProvider';
import { useAccountInfo } from '../store/accountSlice';
import { setTheme, setTickerReversed } from '../store/themeSlice';
import { SettingItemView } from '../widgets/SettingItemView';
import { SettingSwitchView } from '../widgets/SettingSwitchView';
import { useHideSmallHoldings } from '../widgets/useHideSmallHoldings';

/**
 * The language row exists only on Android and calls a native module instead of navigating to a
 * route.
 */
export const SettingsPage = () => {
  const str = useStr();
  const { isDark, reversed } = useTheme();
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // A plain boolean, because the conditions in the JSX would otherwise yield the id itself.
  const isSignedIn = !!useAccountInfo().userId;
  // The hook must stand first. After `isSignedIn &&` it would be skipped while nobody is signed
  // in, and the order of hooks would change at sign-in. With trading enabled but no user, all
  // three account rows are hidden; with a user but trading disabled, only the notification row
  // appears.
  const canTrade = useTradeEnable() && isSignedIn;
  // Called even when its switch is hidden, since a hook may not depend on a condition.
  const [hidesSmall, setHidesSmall] = useHideSmallHoldings();

  return (
    <ScrollView contentContainerStyle={{ paddingBottom: Constants.bottomOffset }}>
      <SettingItemView
        icon={currencyIcon}
        title={str('setting_item_currency')}
        onPress={() => navigation.navigate(AppRouterName.ExchangeRate)}
      />
      {Constants.isAndroid && (
        <SettingItemView
          icon={languageIcon}
          title={str('setting_item_language')}
          onPress={() => NativeModules.KVMeModule.open('localization_language')}
        />
      )}
      {canTrade && (
        <SettingItemView
          icon={botButtonIcon}
          title={str('setting_bot_create_button')}
          onPress={() => navigation.navigate(AppRouterName.BotCreateBtnSetting)}
        />
      )}
      {isSignedIn && (
        <SettingItemView
          icon={notificationIcon}
          title={str('me.settings.function_notification')}
          onPress={() => navigation.navigate(AppRouterName.NotificationSetting)}
        />
      )}
      <SettingSwitchView
        icon={themeIcon}
        title={str('setting_item_night_mode')}
        value={isDark}
        onValueChange={(dark) => setTheme(dark ? 'dark' : 'light')}
      />
      <SettingSwitchView
        icon={reverseIcon}
        title={str('setting_item_color_reverse')}
        value={reversed}
        onValueChange={setTickerReversed}
      />
      {canTrade && (
        <SettingSwitchView
          icon={smallBalanceIcon}
          title={str('hide_small_holdings')}
          value={hidesSmall}
          onValueChange={setHidesSmall}
        />
      )}
    </ScrollView>
  );
};

export default SettingsPage;
