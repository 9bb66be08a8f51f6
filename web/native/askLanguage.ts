import { openDialog } from '../overlay/dialog';
import { save } from './savedValues';

/**
 * The name of each language in its own words, because users may not understand the app's present
 * language.
 */
const languages = {
  en: 'English',
  de: 'Deutsch',
  it: 'Italiano',
  vi: 'Tiếng Việt',
  id: 'Bahasa Indonesia',
  ja: '日本語',
  ko: '한국어',
  'zh-Hant': '繁體中文',
  'zh-Hans': '简体中文',
};

/**
 * Opens a dialog that simulates the phone's language settings. The app reads its language when it
 * starts, so the page is loaded again after a change.
 */
export const askLanguage = () =>
  openDialog({
    title: '',
    actions: Object.entries(languages).map(([tag, text]) => ({
      text,
      onPress() {
        save('language', tag);
        location.reload();
      },
    })),
    onDismiss() {},
  });
