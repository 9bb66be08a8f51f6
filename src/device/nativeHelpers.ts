import { NativeModules } from 'react-native';
import { defer, type Observable } from 'rxjs';
import { Constants } from './Constants';
import type { ShareTarget } from './shareKinds';

const { Login, NativeUtils, Toast } = NativeModules;

/** Wrappers of native modules, so that screens don't use `NativeModules` themselves. */

export const showToast = (text: string) => Toast.show(text);

/**
 * Shows a captcha. `captchaData` is the JSON text that the account service sends for it; invalid
 * JSON throws at once. `_lang` is ignored, because the native dialog chooses its own language.
 */
export function getGeeTestAuth(captchaData: string, _lang?: string): Observable<unknown> {
  const captcha: unknown = JSON.parse(captchaData);
  return defer(() => Login.getGeeTestAuth(captcha));
}

/** Returns the favourites that the app's earlier native version saved. */
export const getFavoriteSymbols = () => NativeUtils.getFavoriteSymbols();

export const queryExchange = () => NativeUtils.queryExchange();

/**
 * Searches the list of markets. Base and quote must be in capitals, the exchange in lower case; ""
 * matches any. The result can also hold markets that match only partly.
 */
export const searchMarket = (base: string, quote: string, exchange: string) =>
  NativeUtils.searchMarket(base, quote, exchange);

export const shareImage = (imageUri: string, text: string, target: ShareTarget) =>
  NativeUtils.shareImage(imageUri, text, target);

export const shareNative = (imageUri: string, text: string) =>
  NativeUtils.shareWithImage(imageUri, text);

export function setNativeThemeData(themeData: object): void {
  if (Constants.isIos) NativeUtils.setThemeData(themeData);
}

export const methodSuccess = (id: string, data: unknown) => NativeUtils.methodSuccess(id, data);

// No screen uses the following functions.

export const setNativeTheme = (theme: string) => NativeUtils.setTheme(theme);
export const setNativeLocale = (locale: string) => NativeUtils.setLocale(locale);
export const setHostConfig = (config: object) => NativeUtils.setHostConfig(config);
