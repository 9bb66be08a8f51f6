import { Linking } from 'react-native';
import { isSafeForSystem } from './webAddress';

/** Opens an address in the browser or another app. Does nothing when no app can open it. */
export const openOutside = (url: string): void => {
  if (isSafeForSystem(url)) Linking.openURL(url).catch(() => {});
};
