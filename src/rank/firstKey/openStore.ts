import { Linking } from 'react-native';
import { openOutside } from '../../web/openOutside';

/** An app's own link, and the address of its store page. */
export type AppLinks = readonly [app: string, store?: string];

/** Opens an app, or its store page if the phone doesn't have the app. */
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
