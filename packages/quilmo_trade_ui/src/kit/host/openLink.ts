import { Linking } from 'react-native';

/** Opens a web page outside the app. Where nothing can open it, nothing happens. */
export const openLink = async (url: string): Promise<void> => {
  if (!/^https?:\/\//.test(url)) return;
  try {
    if (await Linking.canOpenURL(url)) await Linking.openURL(url);
  } catch {
    // No browser, or none that the system would start.
  }
};
