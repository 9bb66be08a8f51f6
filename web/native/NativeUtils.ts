import type { NativeUtils as Utils } from 'react-native';
import { utilsEvents } from './events';
import { queryExchange, searchMarket } from './marketList';
import { methodNotImplemented, methodSuccess } from './methodCalls';
import { shareWithImage } from './shareImage';

export const NativeUtils: Utils = {
  ...utilsEvents.module,
  methodSuccess,
  methodNotImplemented,
  // Returns no favourites: only phones with an older version of the app have some in the native
  // part.
  getFavoriteSymbols: async () => [],
  queryExchange,
  searchMarket,
  async shareImage(uri, text) {
    // Return no result: on Android, too, the app isn't told whether the user has cancelled in the
    // other app.
    await shareWithImage(uri, text);
  },
  shareWithImage,
  // The functions below do nothing: a browser has no native screens that need the app's theme,
  // language or hosts.
  setThemeData() {},
  setTheme() {},
  setLocale() {},
  setHostConfig() {},
};
