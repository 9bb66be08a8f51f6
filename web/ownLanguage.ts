import { toLocale } from '../src/device/toLocale';
import { loadTranslation } from '../src/messages/translations.web';
import { readLanguage } from './native/readLanguage';

/** Brings the user's texts before the app starts, so that it never shows others first. */
export function loadOwnLanguage(): Promise<void> {
  const { app_lang, app_country } = { ...readLanguage(), ...globalThis.kestrelvaneHost };
  const locale = toLocale(app_lang, app_country);
  // Chinese and Japanese write the same characters differently: fonts go by the page's language.
  document.documentElement.lang = locale;
  return loadTranslation(locale);
}
