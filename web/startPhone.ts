import { AppRegistry } from 'react-native-web';
import { connectBackButton } from './backButton';
import { device } from './device';

/** An app link as part of the page's address: `/?link=https%3A%2F%2F…`. It counts once. */
function takeLink(): string | null {
  const address = new URL(location.href);
  const link = address.searchParams.get('link');
  if (link) {
    address.searchParams.delete('link');
    history.replaceState(history.state, '', address);
  }
  return link;
}

/** Does what a phone does when its user taps the app's icon. */
export async function startPhone(root: HTMLElement): Promise<void> {
  globalThis.kestrelvaneDevice = device;
  const link = takeLink();
  connectBackButton();
  await import('../src/start');
  AppRegistry.runApplication('portfolio', { rootTag: root });
  if (link) device.openLink(link);
}
