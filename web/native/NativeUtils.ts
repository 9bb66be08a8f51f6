import type { NativeUtils as Utils } from 'react-native';
import { utilsEvents } from './events';
import { queryExchange, searchMarket } from './marketList';
import { methodNotImplemented, methodSuccess } from './methodCalls';
import { shareWithImage } from './shareImage';

export const NativeUtils: Utils = {
  ...utilsEvents.module,
  methodSuccess,
  methodNotImplemented,
  // Only phones with an older version of the app have favourites in the native part.
  getFavoriteSymbols: async () => [],
  queryExchange,
  searchMarket,
  async shareImage(uri, text) {
    // Like Android, report nothing if the user cancels in the other app.
    await shareWithImage(uri, text);
  },
  shareWithImage,
  // A browser has no native screens that need the app's theme, language or hosts.
  setThemeData() {},
  setTheme() {},
  setLocale() {},
  setHostConfig() {},
};
