// The order counts, and both come with one request.
import { openedLink } from './beforeAppLoads';
import '../src/start';
import { AppRegistry } from 'react-native-web';
import { preventClippedScroll } from './clippedScroll';
import { keepFieldInView } from './fieldInView';
import { markKeyboardUse } from './keyboardUse';
import { sendNativeEvent } from './native/events';

/** Does what a phone does when its user taps the app's icon. */
export function startPhone(root: HTMLElement): void {
  preventClippedScroll(root);
  keepFieldInView(root);
  markKeyboardUse(root);
  AppRegistry.runApplication('portfolio', { rootTag: root });
  if (openedLink) sendNativeEvent('kestrelvane_open_url', { url: openedLink });
}
