import { connectBackButton } from './backButton';
import { device } from './device';

/**
 * Reads an app link from the page's address, `/?link=https%3A%2F%2F…`, and removes it there, so
 * that it opens only once.
 */
function takeLink(): string | null {
  const address = new URL(location.href);
  const link = address.searchParams.get('link');
  if (link) {
    address.searchParams.delete('link');
    history.replaceState(history.state, '', address);
  }
  return link;
}

// These steps run before the app loads: listeners that the app adds to the back key later run
// first.
export const openedLink = takeLink();
// The production build has no remote control, so that it doesn't contain the code for one.
if (import.meta.env.MODE !== 'production') globalThis.kestrelvaneDevice = device;
connectBackButton();
