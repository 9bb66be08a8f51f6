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

// Run these steps before the app loads. The newest listener of the back key runs first, so the app
// must add its listeners after the one that `connectBackButton` adds.
export const openedLink = takeLink();
// Only development and test builds have the remote control: the production build doesn't even
// contain its code.
if (import.meta.env.MODE !== 'production') globalThis.kestrelvaneDevice = device;
connectBackButton();
