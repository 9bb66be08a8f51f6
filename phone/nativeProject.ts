/**
 * What a native Android or iOS project must contain to run the bundle. The types ensure that these
 * lists match the modules and views that the app declares. `npm test` simulates phones with exactly
 * these modules and views, so an app that uses others fails.
 *
 * Further requirements:
 * - Android's HTTP client repeats a request when a reused connection ends before the response: one
 *   tap could create two bots. An interceptor, added by `NetworkingModule.setCustomClientBuilder`,
 *   must wrap the body of each POST in one whose `isOneShot()` is true.
 * - A link or a tapped notification that starts the app must wait until the app listens for it.
 * - Both platforms tell an app only about links that its project lists (Android's `<queries>`, iOS'
 *   `LSApplicationQueriesSchemes`). It must list that of the Binance app: otherwise the store opens.
 * - Android must draw the app behind its system bars in every version (`edgeToEdgeEnabled=true` in
 *   `gradle.properties`), as version 15 does anyway. Otherwise React Native measures without the
 *   status bar, and menus cover the buttons that open them.
 * - The keyboard may cover the app or make its window lower: the app handles both (`start/App`).
 * - Packages with native code need no setup: the platform's build finds them by `package.json`.
 */

import type { AndroidTextProps } from '@kestrelvane/quilmo_trade_ui/src/kit/text/AutoTextView';
import type { NativeSliderProps } from '@kestrelvane/quilmo_trade_ui/src/kit/widgets/TradeSlider';
import type { AndroidViewProps } from '@kestrelvane/quilmo_trade_ui/src/kit/widgets/ViewEx';
import type { ComponentProps } from 'react';
import type { EventModule, NativeModulesStatic, ViewProps } from 'react-native';
import type * as appViews from '../src/device/nativeViews';
import type { TradingViewProps } from '../src/device/TradingView';

/** The keys that a type declares explicitly. React Native's own types also allow any other key. */
type Declared<Table> = keyof {
  [Name in keyof Table as string extends Name ? never : number extends Name ? never : Name]: Name;
};

type Call = (...values: never[]) => unknown;

type KindOfModule<Module> = Module extends EventModule
  ? 'sends events'
  : Extract<Module[keyof Module], Call> extends never
    ? 'constants'
    : 'methods';

/**
 * The app's own modules. What each can do is declared in `types/nativeModules.d.ts`.
 *
 * - "constants" must be a module of the old kind (`constantsToExport`, `getConstants`): a TurboModule
 *   hides its constants, and the app would find no language, theme or device. Unknown values must be
 *   absent, not null.
 * - "sends events" must be an `RCTEventEmitter` on iOS.
 */
export const nativeModules: {
  readonly [Name in Declared<NativeModulesStatic>]-?: KindOfModule<
    NonNullable<NativeModulesStatic[Name]>
  >;
} = {
  Analytics: 'methods',
  Clipboard: 'methods',
  ConfigModule: 'methods',
  ConstantsModule: 'constants',
  CrashReports: 'methods',
  /** Only iOS needs the module `ExchangeRate`. */
  ExchangeRate: 'constants',
  Haptics: 'methods',
  ImagePicker: 'methods',
  ImageResizer: 'methods',
  KVMeModule: 'methods',
  Login: 'methods',
  NativeUtils: 'sends events',
  Permissions: 'methods',
  PushService: 'sends events',
  RNProgressHud: 'methods',
  Toast: 'methods',
};

type Exported<Props> = {
  readonly [Name in Exclude<keyof Props, keyof ViewProps | 'ref' | 'key'>]-?: NonNullable<
    Props[Name]
  > extends Call
    ? 'event'
    : 'property';
};

type NativeViews = {
  readonly [Name in keyof typeof appViews]: Exported<ComponentProps<(typeof appViews)[Name]>>;
} & {
  readonly AutoTextView: Exported<AndroidTextProps>;
  readonly FullTradingView: Exported<TradingViewProps>;
  readonly RNViewEx: Exported<AndroidViewProps>;
  readonly TradeSlider: Exported<NativeSliderProps>;
  readonly TradingView: Exported<TradingViewProps>;
};

const chart = {
  param: 'property',
  chartProps: 'property',
  indicatorSetting: 'property',
  precision: 'property',
  price: 'property',
  placedOrderLines: 'property',
} as const;

/**
 * The app's own views, with the properties and events that each must export in addition to those of
 * every view. React Native ignores a missing one without a warning.
 */
export const nativeViews: NativeViews = {
  CoinIcon: { coin: 'property' },
  KVBlurView: { radius: 'property', dark: 'property' },
  KVImageView: { source: 'property', resizeMode: 'property' },
  KVScannerView: { onReadCode: 'event', onFailure: 'event' },
  KVVideoView: { source: 'property', onError: 'event' },
  KVWebView: {
    url: 'property',
    sharedCookies: 'property',
    onLoadProgress: 'event',
    onNavigationStateChange: 'event',
  },
  MarketIcon: { name: 'property' },
  /**
   * The slider reports each touch on its track, even if the thumb doesn't move: the same position
   * may stand for another amount now. A touch that turns into a scroll changes nothing and isn't
   * reported.
   */
  TradeSlider: {
    progress: 'property',
    mainColor: 'property',
    bgColor: 'property',
    thumbBgColor: 'property',
    onProgressChanged: 'event',
  },
  TradingView: chart,
  /** Only iOS needs the view `FullTradingView`. */
  FullTradingView: chart,
  /** Only Android needs the views `AutoTextView` and `RNViewEx`. */
  AutoTextView: {
    text: 'property',
    sizeToFit: 'property',
    numberOfLines: 'property',
    color: 'property',
    textAlign: 'property',
    textAlignVertical: 'property',
    fontWeight: 'property',
    fontSize: 'property',
    textSize: 'property',
  },
  RNViewEx: { outlineSpotShadowColor: 'property' },
};

/**
 * The fonts that the native project must include. iOS already has the other fonts of
 * `device/createConstants`.
 */
export const fonts = {
  android: ['TG-TYPE-Regular', 'TG-TYPE-Bold'],
  ios: ['ALIBABAFont-Regular', 'ALIBABAFont-Bold'],
} as const;
