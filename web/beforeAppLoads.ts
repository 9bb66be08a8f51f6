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

// All this is done before the app loads: what the app adds to the back key is asked first.
export const openedLink = takeLink();
// The production build has no remote control, and leaves out the code that only it uses.
if (import.meta.env.MODE !== 'production') globalThis.kestrelvaneDevice = device;
connectBackButton();
