import { toLocale } from '../../src/device/toLocale';
import { loadTranslation } from '../../src/messages/translations.web';
import { readLanguage } from '../native/readLanguage';

/**
 * Loads the texts of the user's language before the app starts, so that no other language is shown
 * first.
 */
export function loadOwnLanguage(): Promise<void> {
  const { app_lang, app_country } = { ...readLanguage(), ...globalThis.kestrelvaneHost };
  const locale = toLocale(app_lang, app_country);
  // Sets the page's language, by which browsers choose fonts: Chinese and Japanese draw the same
  // characters differently.
  document.documentElement.lang = locale;
  return loadTranslation(locale);
}
