import { connectBackButton } from './backButton';
import { device } from './device';
import { takeLink } from './takeLink';

// Run these steps before the app loads. The newest listener of the back key runs first, so the app
// must add its listeners after the one that `connectBackButton` adds.
export const openedLink = takeLink();
// Only development and test builds have the remote control: the production build doesn't even
// contain its code.
if (import.meta.env.MODE !== 'production') globalThis.kestrelvaneDevice = device;
connectBackButton();
