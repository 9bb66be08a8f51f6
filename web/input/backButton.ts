import { navigationRef } from '../../src/navigation/navigationRef';
import { BackHandler, pressBack } from '../phone/BackHandler';

const AHEAD = 'kestrelvane-ahead';

/**
 * Makes the back key leave the open screen, because React Navigation doesn't handle that key in a
 * browser. This listener is registered first, so it runs after those of all screens.
 */
function handleBackKey() {
  BackHandler.addEventListener('hardwareBackPress', () => {
    if (!navigationRef.isReady() || !navigationRef.canGoBack()) return false;
    navigationRef.goBack();
    return true;
  });
}

/**
 * Makes the browser's Back button work like a phone's back key. The page has one extra entry in the
 * history: Back only leaves that entry, and the page returns to it if the app has handled the press.
 * Firefox and Safari skip entries that were added without a press of the user, so the first press
 * adds it.
 */
function followHistory() {
  const stepAhead = () => {
    if (history.state !== AHEAD) history.pushState(AHEAD, '');
  };
  for (const press of ['click', 'keydown']) window.addEventListener(press, stepAhead, true);
  window.addEventListener('popstate', ({ state }) => {
    if (state === AHEAD) return;
    if (pressBack()) history.forward();
    else history.back();
  });
}

export function connectBackButton(): void {
  handleBackKey();
  followHistory();
}
