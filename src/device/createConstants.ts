import { fontFace } from '@kestrelvane/ui_base';
import { PRODUCTION_HOSTS } from './hostTable';
import type { NativeConstants } from './nativeConstants';
import { toLocale } from './toLocale';

export interface PlatformFacts {
  os: 'android' | 'ios';
  /** The height of the phone's status bar; undefined in a browser. */
  statusBarHeight: number | undefined;
  screenWidth: number;
  screenHeight: number;
  /**
   * The device's time zone, as returned by `Date.getTimezoneOffset()`: in minutes, positive west of
   * Greenwich.
   */
  timezoneOffset: number;
}

const CHINESE_MCC = ['460', '461', '466'];

function createFonts(isAndroid: boolean) {
  return {
    alibabaFontRegular: fontFace(isAndroid ? 'TG-TYPE-Regular' : 'ALIBABAFont-Regular'),
    alibabaFontBold: fontFace(isAndroid ? 'TG-TYPE-Bold' : 'ALIBABAFont-Bold'),
    PingFangSCRegular: fontFace('PingFangSC-Regular'),
    PingFangSCUltralight: fontFace('PingFangSC-Ultralight'),
    PingFangSCLight: fontFace('PingFangSC-Light'),
    PingFangSCThin: fontFace('PingFangSC-Thin'),
    PingFangSCMedium: fontFace('PingFangSC-Medium'),
    PingFangSCSmeibold: fontFace('PingFangSC-Semibold'),
    /** The font of numbers; undefined means the platform's default font. */
    FontFamilyNumber: isAndroid ? undefined : fontFace('Helvetica Neue'),
    bold: isAndroid ? 'bold' : '500',
    bold_600: isAndroid ? 'bold' : '600',
  } as const;
}

export function createConstants(native: NativeConstants, platform: PlatformFacts) {
  const isAndroid = platform.os === 'android';
  const locale = toLocale(native.app_lang, native.app_country);
  const { safeBottom = 0 } = native;

  return {
    appLang: native.app_lang,
    appCountry: native.app_country ?? '',
    locale,
    mcc: native.mcc,
    channel: native.channel,
    versionName: native.versionName,
    version: native.version,
    os_api: native.os_api,
    model: native.model,
    brand: native.brand,
    deviceId: native.device_id,
    deviceUserId: native.device_user_id,
    tradeEnable: native.trade_enable,
    scheme: native.scheme,
    pkg: native.pkg,
    canCheckUpdate: native.can_check_update,
    osVersion: native.os_version,
    miuiVersion: native.miui,
    canShowBindGADialogForTrade: native.canShowBindGADialogForTrade,
    installedApp: native.installedApp,
    dateFormatType: native.date_format_type,
    useBetaApi: native.useBetaApi,
    commitId: native.commitId ?? 'unknown',
    debug: false,
    tzName: '',

    /**
     * The app's theme: first the one that the app starts with, later the one that the user selects.
     */
    theme: native.theme === 'dark' ? 'dark' : 'light',
    /** Whether rises are red and falls are green. Changes with the user's setting, like `theme`. */
    reversed: native.reversed,

    os: platform.os,
    isAndroid,
    isIos: !isAndroid,
    statusBarHeight: (isAndroid ? platform.statusBarHeight : native.safeTop) ?? 0,
    screenWidth: platform.screenWidth,
    screenHeight: platform.screenHeight,
    /** The device's time zone in seconds, positive east of Greenwich. */
    tzOffset: 0 - platform.timezoneOffset * 60,

    safeBottom,
    NavigatorTopBarHeight: 50,
    NavigatorBarHeight: safeBottom + 50,
    DrawerHeaderHeight: 25,
    bottomOffset: safeBottom + 24,

    ...createFonts(isAndroid),

    get isChineseMcc(): boolean {
      return CHINESE_MCC.includes(native.mcc);
    },
    get isCN(): boolean {
      return locale.startsWith('zh');
    },
    get isZhCN(): boolean {
      return locale === 'zh-CN';
    },
    get configHost(): string {
      return PRODUCTION_HOSTS.configHost.en;
    },
    iconHost: PRODUCTION_HOSTS.avatarHost.en,
  };
}
