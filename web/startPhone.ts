// `beforeAppLoads` is imported first, because it must run before the app. Both are loaded with one
// request.
import { openedLink } from './beforeAppLoads';
import '../src/start';
import { AppRegistry } from 'react-native-web';
import i18n from '../src/messages/I18nWrapper';
import { preventClippedScroll } from './clippedScroll';
import { keepFieldInView } from './fieldInView';
import { markKeyboardUse } from './keyboardUse';
import { markTextWithoutDragging } from './markText';
import { setReloadNotice } from './missingParts';
import { ignoreMovedClicks } from './movedClick';
import { sendNativeEvent } from './native/events';
import { showToast } from './overlay/toast';
import { ignoreWrongUndo } from './wrongUndo';

/** Starts the app, as a tap on its icon does on a phone. */
export function startPhone(root: HTMLElement): void {
  preventClippedScroll(root);
  keepFieldInView(root);
  markKeyboardUse();
  ignoreMovedClicks(root);
  markTextWithoutDragging(root);
  ignoreWrongUndo();
  setReloadNotice(() => showToast(i18n.strings('load_failed_reload_page')));
  AppRegistry.runApplication('portfolio', { rootTag: root });
  if (openedLink) sendNativeEvent('kestrelvane_open_url', { url: openedLink });
}
