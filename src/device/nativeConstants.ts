import { NativeModules } from 'react-native';

/**
 * Constants from the native part. They are read once at start: later changes take effect at the
 * next start.
 */
export interface NativeConstants {
  /** Language code, such as "id" for Indonesian: Java's `Locale` may return "in" for it. */
  app_lang: string;
  app_country?: string;
  mcc: string;
  channel: string;
  versionName: string;
  /** The build number of the app. */
  version: number;
  os_api: number;
  model: string;
  brand: string;
  device_id: string;
  commitId?: string;
  device_user_id: string;
  trade_enable: boolean;
  scheme: string;
  pkg: string;
  can_check_update: boolean;
  os_version: string;
  miui: string;
  canShowBindGADialogForTrade: boolean;
  installedApp: Partial<Record<string, boolean>>;
  theme?: string;
  reversed: boolean;
  date_format_type: number;
  useBetaApi: boolean;
  /** The height of the area at the bottom that the navigation bar or home indicator covers. */
  safeBottom?: number;
  /**
   * The height of the area at the top that the status bar or a notch covers; only iOS sets this
   * constant.
   */
  safeTop?: number;
  /** The user's minimum font size, in which browsers draw smaller letters. Phones have none. */
  minFontSize?: number;
  /** A table of the services' addresses as JSON text, newer than the built-in one. */
  hostConfig?: string;
  /** The phone platform that the app follows in a browser: there `Platform.OS` is "web". */
  os?: 'android' | 'ios';
  /** Build settings that a deployment may set; see `buildSettings`. */
  tickerSocket?: string;
  tradeOrders?: string;
  legacyPush?: string;
  webDomain?: string;
  uploadPublicKey?: string;
  uploadPublicKeyBeta?: string;
  accountPublicKey?: string;
  accountPublicKeyBeta?: string;
}

export const nativeConstants: NativeConstants = NativeModules.ConstantsModule;
