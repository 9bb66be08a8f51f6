import { describeRequests } from '../describeRequests';
import { device } from '../device';
import { connectBackButton } from '../input/backButton';
import { readLink, removeLink } from './pageLink';

// Run these steps before the app loads. The newest listener of the back key runs first, so the app
// must add its listeners after the one that `connectBackButton` adds.
export const openedLink = readLink();
if (openedLink) {
  // Until the user does something, a reload opens the link again: missingParts.ts may reload the page
  // before the link's page has opened.
  for (const press of ['click', 'keydown']) {
    window.addEventListener(press, removeLink, { capture: true, once: true });
  }
}
// Only development and test builds have the remote control: the production build doesn't even
// contain its code.
if (import.meta.env.MODE !== 'production') {
  globalThis.kestrelvaneDevice = device;
  describeRequests();
}
connectBackButton();
