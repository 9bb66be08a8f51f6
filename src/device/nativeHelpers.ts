import { NativeModules } from 'react-native';
import { defer, type Observable } from 'rxjs';
import { Constants } from './Constants';
import type { ShareTarget } from './shareKinds';

const { Login, NativeUtils, Toast } = NativeModules;

/** What screens ask of the native part, so that none of them touches the bridge. */

export const showToast = (text: string) => Toast.show(text);

/**
 * Lets the user solve a captcha. `captchaData` is the JSON text of an account step; a text that is
 * none throws at once. The language is the native dialog's own affair.
 */
export function getGeeTestAuth(captchaData: string, _lang?: string): Observable<unknown> {
  const captcha: unknown = JSON.parse(captchaData);
  return defer(() => Login.getGeeTestAuth(captcha));
}

/** The favourites that the app's earlier native version kept. */
export const getFavoriteSymbols = () => NativeUtils.getFavoriteSymbols();

export const queryExchange = () => NativeUtils.queryExchange();

/** Base and quote in capitals, the exchange in lower case, "" for any. Matches can be loose. */
export const searchMarket = (base: string, quote: string, exchange: string) =>
  NativeUtils.searchMarket(base, quote, exchange);

export const shareImage = (imageUri: string, text: string, target: ShareTarget) =>
  NativeUtils.shareImage(imageUri, text, target);

export const shareNative = (imageUri: string, text: string) =>
  NativeUtils.shareWithImage(imageUri, text);

export function setNativeThemeData(themeData: object): void {
  if (Constants.isIos) NativeUtils.setThemeData(themeData);
}

export const setNativeTheme = (theme: string) => NativeUtils.setTheme(theme);
export const setNativeLocale = (locale: string) => NativeUtils.setLocale(locale);
export const setHostConfig = (config: object) => NativeUtils.setHostConfig(config);
export const methodSuccess = (id: string, data: unknown) => NativeUtils.methodSuccess(id, data);
