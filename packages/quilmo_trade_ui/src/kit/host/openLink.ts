import { Linking } from 'react-native';

/** Opens a web page outside the app. Does nothing if the phone has no app for it. */
export const openLink = async (url: string): Promise<void> => {
  if (!/^https?:\/\//.test(url)) return;
  try {
    if (await Linking.canOpenURL(url)) await Linking.openURL(url);
  } catch {
    // Ignores the error: the phone has no browser, or the system refused to start it.
  }
};
