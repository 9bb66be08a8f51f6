/**
 * What a native project must bring to run the bundle. The types keep modules and views in step with
 * what the app declares, and `npm test` plays its phones by them: an app that asks for more fails.
 *
 * Beside them:
 * - Android's HTTP client sends a request again when a used connection ends before the answer, and
 *   one press would create two bots. An interceptor, added by
 *   `NetworkingModule.setCustomClientBuilder`, must wrap the body of each POST in one whose
 *   `isOneShot()` is true.
 * - What opens the app, a link or a tapped message, waits until somebody listens for it.
 * - The keyboard may lie over the app or make its window lower: the app leaves room for it in either
 *   case (`start/App`).
 * - Packages with native code link themselves: the platform's build finds them by `package.json`.
 */
import type { AndroidViewProps } from '@kestrelvane/quilmo_trade_ui/src/kit/buttons/ViewEx';
import type { AndroidTextProps } from '@kestrelvane/quilmo_trade_ui/src/kit/text/AutoTextView';
import type { NativeSliderProps } from '@kestrelvane/quilmo_trade_ui/src/kit/widgets/TradeSlider';
import type { ComponentProps } from 'react';
import type { EventModule, NativeModulesStatic, ViewProps } from 'react-native';
import type * as appViews from '../src/device/nativeViews';
import type { TradingViewProps } from '../src/device/TradingView';

/** The names that are declared one by one. React Native's own types allow any other beside them. */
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
 *   hides its constants, and the app would find no language, theme or device. What isn't known must
 *   be absent, not null.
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
  /** iOS only. */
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
 * The app's own views, with what each exports beside the properties of every view. One that a view
 * lacks is dropped without a word.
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
   * It reports each touch along its track, also one that leaves the thumb where it is: what the place
   * is worth may have changed. A touch that turns into a scroll changes and reports nothing.
   */
  TradeSlider: {
    progress: 'property',
    mainColor: 'property',
    bgColor: 'property',
    thumbBgColor: 'property',
    onProgressChanged: 'event',
  },
  TradingView: chart,
  /** iOS only. */
  FullTradingView: chart,
  /** Android only, as the next one. */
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

/** The fonts that come with the app. iOS has the others of `device/createConstants` itself. */
export const fonts = {
  android: ['TG-TYPE-Regular', 'TG-TYPE-Bold'],
  ios: ['ALIBABAFont-Regular', 'ALIBABAFont-Bold'],
} as const;
