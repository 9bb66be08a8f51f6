/*
 * Describes the app's full screens as data: a route name, a component and, where needed, a title
 * id or a function that builds navigation options. Main is imported directly, while the other
 * screens go through lazyScreen with a dynamic import, so their code stays out of the start.
 * Options that several routes share come from small helpers, and titles that depend on how a
 * screen was opened are derived from its route parameters.
 */
import { isRecord } from '@kestrelvane/trade_lib';
import { coloursOf, type Str, type ThemeData } from '@kestrelvane/ui_base';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { ComponentType } from 'react';
import { Constants } from '../device/Constants';
import { ExchangeDisplay } from '../markets/ExchangeDisplay';
import type { MessageId } from '../messages/Translation';
import { AppRouterName } from '../navigation/routeNames';
import { lazyScreen } from './lazyScreen';
import { MainPage } from './MainPage';

/**
 * What an options function can work with. These values are passed in because the functions run
 * outside components, where hooks such as useTheme can't be called.
 */
interface OptionSources {
  str: Str;
  theme: ThemeData;
  /** The screen's route parameters; a push message may open a screen without any. */
  params: Record<string, unknown>;
}

/**
 * One entry of the list. Title and options don't exclude each other: SignIn has neither, and
 * GridProDetail has both.
 */
interface AppRoute {
  /**
   * React Navigation rejects two screens with the same name in one navigator, so a name may occur
   * in the list only once.
   */
  name: AppRouterName;
  /**
   * The type allows no required props: a screen has to get the values it was opened with from its
   * route.
   */
  screen: ComponentType;
  /** Absent where the screen sets its own title. */
  title?: MessageId;
  /**
   * A function rather than a fixed object, so that the result can depend on the sources. A title
   * returned from here is finished text, unlike the message id in the field above.
   */
  options?: (sources: OptionSources) => NativeStackNavigationOptions;
}

/**
 * Ignores the sources, which TypeScript allows for a function that is used as options.
 */
const withoutHeader = (): NativeStackNavigationOptions => ({ headerShown: false });

/**
 * Sets the header's background and nothing else, so the title remains the business of the entry.
 * The colour is looked up at each call, from the theme that is passed in.
 */
const greyHeader = ({ theme }: OptionSources): NativeStackNavigationOptions => ({
  headerStyle: { backgroundColor: coloursOf(theme).ground },
});

/**
 * Route parameters are untyped, so the value is checked before use. An object whose exchange is
 * "binance" gives the display name for "binance"; one whose exchange is missing or is a number
 * gives an empty string.
 */
const exchangeName = (source: unknown): string =>
  isRecord(source) && typeof source.exchange === 'string'
    ? ExchangeDisplay.display(source.exchange)
    : '';

/**
 * All full screens of the app. The code of a screen is loaded when the screen is first opened,
 * except for the tabs.
 */
export const appRoutes: AppRoute[] = [
  {
    name: AppRouterName.Main,
    screen: MainPage,
    // Without an animation, the tabs appear at once instead of moving in like a screen that is
    // opened on top.
    options: () => ({ headerShown: false, animation: 'none' }),
  },
  { name: AppRouterName.SignIn, screen: lazyScreen(() => import('../account/signIn/SignInPage')) },
  { name: AppRouterName.SignUp, screen: lazyScreen(() => import('../account/signUp/SignUpPage')) },
  {
    name: AppRouterName.MyProfile,
    screen: lazyScreen(() => import('../account/profile/MyProfilePage')),
    title: 'my_profile_page_title',
  },
  {
    name: AppRouterName.ResetPassword,
    screen: lazyScreen(() => import('../account/passwordReset/ResetPasswordPage')),
  },
  {
    name: AppRouterName.GoogleAuth,
    screen: lazyScreen(() => import('../account/twoFactor/GoogleAuthPage')),
    title: 'google_authenticator',
  },
  {
    name: AppRouterName.GoogleAuthBind,
    screen: lazyScreen(() => import('../account/twoFactor/GoogleAuthBindPage')),
    title: 'google_authenticator',
  },
  {
    name: AppRouterName.GoogleAuthUnBind,
    screen: lazyScreen(() => import('../account/twoFactor/GoogleAuthUnBindPage')),
    title: 'google_authenticator',
  },
  {
    name: AppRouterName.QRScanner,
    screen: lazyScreen(() => import('../scanner/QRScannerView')),
    title: 'qr_scanner_title',
  },
  {
    name: AppRouterName.BotCreateBtnSetting,
    screen: lazyScreen(() => import('../settings/BotCreateBtnSettingPage')),
    title: 'setting_bot_create_button',
  },
  {
    name: AppRouterName.ExchangeRate,
    screen: lazyScreen(() => import('../settings/ExchangeRatePage')),
    options: withoutHeader,
  },
  {
    name: AppRouterName.Share,
    screen: lazyScreen(() => import('../share/SharePage')),
    // The screen below stays visible only if both settings are kept: the presentation leaves it in
    // place, and the transparent content style removes the background that would cover it. The
    // animation depends on the platform.
    options: () => ({
      headerShown: false,
      presentation: 'transparentModal',
      contentStyle: { backgroundColor: 'transparent' },
      animation: Constants.isAndroid ? 'fade_from_bottom' : 'slide_from_bottom',
    }),
  },
  {
    name: AppRouterName.ChooseExchange,
    screen: lazyScreen(() => import('../keys/chooser/ChooseExchange')),
    title: 'choose_api_key',
  },
  {
    name: AppRouterName.SymbolPick,
    screen: lazyScreen(() => import('../markets/symbolPick/SymbolPickPage')),
    title: 'symbol_picker_title',
  },
  {
    name: AppRouterName.SymbolSearch,
    screen: lazyScreen(() => import('../markets/symbolPick/SymbolSearchPage')),
    options: withoutHeader,
  },
  {
    name: AppRouterName.Search,
    screen: lazyScreen(() => import('../markets/search/SearchPage')),
    options: withoutHeader,
  },
  {
    name: AppRouterName.Security,
    screen: lazyScreen(() => import('../settings/SecurityPage')),
    title: 'account_security',
  },
  {
    name: AppRouterName.About,
    screen: lazyScreen(() => import('../settings/AboutPage')),
    title: 'account_about',
  },
  {
    name: AppRouterName.Contact,
    screen: lazyScreen(() => import('../settings/ContactPage')),
    title: 'account_contact_us',
  },
  {
    name: AppRouterName.Settings,
    screen: lazyScreen(() => import('../settings/SettingsPage')),
    title: 'setting_settings',
  },
  {
    name: AppRouterName.ApiKeyManager,
    screen: lazyScreen(() => import('../keys/manager/ApiKeyManagerPage')),
    title: 'api_key_manager',
  },
  {
    name: AppRouterName.ImportKeyChooseEx,
    screen: lazyScreen(() => import('../keys/chooser/ImportKeyChooseExPage')),
    title: 'trade_page_import',
  },
  {
    name: AppRouterName.ImportKey,
    screen: lazyScreen(() => import('../keys/import/ImportKeyPage')),
    // Here the exchange is a parameter of its own. If it is missing, the title is an empty string
    // and the header stays blank; with undefined, React Navigation would show the route's name.
    options: ({ params }) => ({ title: exchangeName(params) }),
  },
  {
    name: AppRouterName.UpdateKey,
    screen: lazyScreen(() => import('../keys/import/UpdateKeyPage')),
    // The exchange is one level deeper than for ImportKey, inside the keyInfo parameter. A screen
    // opened without parameters passes undefined on to exchangeName, which accepts values of any
    // type.
    options: ({ params, str }) => {
      const exchange = exchangeName(params.keyInfo);
      // An empty exchange name is returned as the title itself, so the message is never built with
      // a gap where the name belongs.
      return { title: exchange && str('update_api_key', { exchange }) };
    },
  },
  {
    name: AppRouterName.ImportKeyFromRank,
    screen: lazyScreen(() => import('../rank/firstKey/ImportKeyFromRankView')),
    title: 'get_start',
  },
  {
    name: AppRouterName.GridProDetail,
    screen: lazyScreen(() => import('../botDetails/grid/GridProDetailRouter')),
    title: 'grid_pro_detail_title',
    options: greyHeader,
  },
  {
    name: AppRouterName.TwapOrderDetail,
    screen: lazyScreen(() => import('../botDetails/plan/TWAPOrderDetail')),
    title: 'twap_detail_title',
  },
  {
    name: AppRouterName.DcaOrderDetail,
    screen: lazyScreen(() => import('../botDetails/plan/DCAOrderDetail')),
    title: 'dca_detail_title',
  },
  {
    name: AppRouterName.MarginSetting,
    screen: lazyScreen(() => import('../botDetails/margin/MarginSettingPage')),
    title: 'margin_setting_page_title',
  },
  {
    name: AppRouterName.GridLoanInterest,
    screen: lazyScreen(() => import('../botDetails/interest/GridLoanInterestPage')),
    title: 'grid_loan_interest_title',
  },
  {
    name: AppRouterName.OrderStuckReport,
    screen: lazyScreen(() => import('../botDetails/report/OrderStuckReportPage')),
    title: 'grid_order_stuck_report',
  },
  {
    name: AppRouterName.HistoryOrder,
    screen: lazyScreen(() => import('../history/HistoryOrderPage')),
  },
  { name: AppRouterName.Web, screen: lazyScreen(() => import('../web/WebPage')) },
  {
    name: AppRouterName.Video,
    screen: lazyScreen(() => import('../video/VideoPage')),
    options: withoutHeader,
  },
  { name: AppRouterName.CoinMarket, screen: lazyScreen(() => import('../coin/CoinMarketPage')) },
  {
    name: AppRouterName.DefaultAreaSetting,
    screen: lazyScreen(() => import('../coin/interval/DefaultAreaSettingPage')),
    title: 'trading_view_interval_tab_default_area',
    options: greyHeader,
  },
  {
    name: AppRouterName.GoogleAuthReset,
    screen: lazyScreen(() => import('../account/twoFactorReset/GoogleAuthReset')),
    title: 'account_reset_ga_2fa',
  },
  {
    name: AppRouterName.EmailAuthUnBind,
    screen: lazyScreen(() => import('../account/twoFactorReset/EmailUnBindVerifyPage')),
    title: 'account_reset_ga_2fa',
  },
  {
    name: AppRouterName.CodeInput,
    screen: lazyScreen(() => import('../account/codeEntry/CodeInputPage')),
    // Turns off the swipe back on iOS. As the header with its back button is hidden too, the page
    // has to offer its own way out.
    options: () => ({ headerShown: false, gestureEnabled: false }),
  },
  {
    name: AppRouterName.SetPassword,
    screen: lazyScreen(() => import('../account/setPassword/SetPasswordPage')),
  },
  {
    name: AppRouterName.RuntimeState,
    screen: lazyScreen(() => import('../settings/RuntimeStatePage')),
    // The title field takes message ids only, so this fixed text, which isn't translated, has to
    // be set through the options.
    options: () => ({ title: 'Runtime State' }),
  },
  {
    name: AppRouterName.AddAlert,
    screen: lazyScreen(() => import('../alerts/add/AddAlertPage')),
    title: 'add_alerts',
  },
  {
    name: AppRouterName.MyAlert,
    screen: lazyScreen(() => import('../alerts/list/MyAlertPage')),
    title: 'my_alerts',
  },
  {
    name: AppRouterName.AlertExchange,
    screen: lazyScreen(() => import('../alerts/exchange/AlertExchangePage')),
    title: 'guide_quilmo_choose_exchange',
  },
  {
    name: AppRouterName.NotificationSetting,
    screen: lazyScreen(() => import('../settings/NotificationSettingPage')),
    title: 'me.settings.function_notification',
  },
  {
    name: AppRouterName.CoinBigOrder,
    screen: lazyScreen(() => import('../coin/bigOrders/CoinBigOrderPage')),
    title: 'money_flow.monitor',
  },
];
