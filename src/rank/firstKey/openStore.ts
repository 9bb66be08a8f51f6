import { Linking } from 'react-native';
import { openOutside } from '../../web/openOutside';

/** An app's own link, and the page where it can be had. */
export type AppLinks = readonly [app: string, store?: string];

/** Opens an app, or its store page on a phone without it. */
export async function openStore(links?: AppLinks): Promise<void> {
  if (!links) return;
  const [app, store] = links;
  try {
    if (await Linking.canOpenURL(app)) {
      await Linking.openURL(app);
      return;
    }
  } catch (failure) {
    console.error('openStore', failure);
  }
  if (store) openOutside(store);
}
