import { navigationRef } from '../src/navigation/navigationRef';
import { BackHandler, pressBack } from './phone/BackHandler';

const AHEAD = 'kestrelvane-ahead';

/** The navigation library leaves the back key alone in a browser. Listening first, it is last. */
function handleBackKey() {
  BackHandler.addEventListener('hardwareBackPress', () => {
    if (!navigationRef.isReady() || !navigationRef.canGoBack()) return false;
    navigationRef.goBack();
    return true;
  });
}

/**
 * The browser's Back is the phone's back key. The page keeps one step of history ahead of itself:
 * going back takes that step, and only a press that the app has no use for leaves the page.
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
