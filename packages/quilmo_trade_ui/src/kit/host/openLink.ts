import { Linking } from 'react-native';

/** Opens a web page outside the app. Does nothing if the phone has no browser. */
export const openLink = (url: string): void => {
  // Opens the page without asking `canOpenURL`, which hides browsers from apps since Android 11.
  if (/^https?:\/\//.test(url)) Linking.openURL(url).catch(() => {});
};
