// `beforeAppLoads` is imported first, because it must run before the app. Both are loaded with one
// request.
import { openedLink } from './beforeAppLoads';
import '../../src/start';
import { AppRegistry } from 'react-native-web';
import i18n from '../../src/messages/I18nWrapper';
import { preventClippedScroll } from '../input/clippedScroll';
import { keepFieldInView } from '../input/fieldInView';
import { markKeyboardUse } from '../input/keyboardUse';
import { markTextWithoutDragging } from '../input/markText';
import { ignoreMovedClicks } from '../input/movedClick';
import { ignoreWrongUndo } from '../input/wrongUndo';
import { sendNativeEvent } from '../native/events';
import { showToast } from '../overlay/toast';
import { setReloadNotice } from './missingParts';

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
