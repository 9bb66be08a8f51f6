import { openDialog } from '../overlay/dialog';
import { save } from './savedValues';

/** Each by its own name: who looks for it may not read what the app speaks now. */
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

/** The phone's language screen. The app reads its language when it starts. */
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
