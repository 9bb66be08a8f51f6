import type { NativeUtils as Utils } from 'react-native';
import { utilsEvents } from './events';
import { queryExchange, searchMarket } from './marketList';
import { methodNotImplemented, methodSuccess } from './methodCalls';
import { shareWithImage } from './shareImage';

export const NativeUtils: Utils = {
  ...utilsEvents.module,
  methodSuccess,
  methodNotImplemented,
  // Only phones that had an older version of the app hold favourites of their own.
  getFavoriteSymbols: async () => [],
  queryExchange,
  searchMarket,
  async shareImage(uri, text) {
    // Android doesn't tell either whether the user has turned back in the other app.
    await shareWithImage(uri, text);
  },
  shareWithImage,
  // There are no native screens here that would follow the app's theme, language or hosts.
  setThemeData() {},
  setTheme() {},
  setLocale() {},
  setHostConfig() {},
};
