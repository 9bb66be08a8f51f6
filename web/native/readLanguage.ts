import { readSaved } from './savedValues';

/**
 * Returns the language that the user has chosen, or else the browser's, in the form of a phone's
 * constants.
 */
export function readLanguage(): { app_lang: string; app_country?: string } {
  // Removes the suffix that headless browsers add to the language tag ("en-US@posix").
  const [tag = ''] = (readSaved('language') ?? navigator.language).split('@');
  const { language, region } = new Intl.Locale(tag || 'en').maximize();
  return { app_lang: language, app_country: region };
}
