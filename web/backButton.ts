import { navigationRef } from '../src/navigation/navigationRef';
import { BackHandler, pressBack } from './phone/BackHandler';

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
 * Makes the browser's Back button work like a phone's back key. The page always keeps one extra
 * entry in the history: going back removes that entry. The browser only leaves the page if the app
 * doesn't handle the press.
 */
function followHistory() {
  const stepAhead = () => {
    if (history.state !== AHEAD) history.pushState(AHEAD, '');
  };
  stepAhead();
  window.addEventListener('popstate', ({ state }) => {
    if (state === AHEAD) return;
    if (pressBack()) stepAhead();
    else history.back();
  });
}

export function connectBackButton(): void {
  handleBackKey();
  followHistory();
}
