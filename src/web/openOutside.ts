import { Linking } from 'react-native';
import { isSafeForSystem } from './webAddress';

/** Hands an address to the system. When nothing there opens it, nothing happens. */
export const openOutside = (url: string): void => {
  if (isSafeForSystem(url)) Linking.openURL(url).catch(() => {});
};
