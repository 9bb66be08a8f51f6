import { readSaved } from './savedValues';

/**
 * The language that the user has chosen, or else the browser's, in the form of a phone's constants.
 */
export function readLanguage(): { app_lang: string; app_country?: string } {
  // Headless browsers add a suffix that isn't part of a language tag ("en-US@posix").
  const [tag = ''] = (readSaved('language') ?? navigator.language).split('@');
  const { language, region } = new Intl.Locale(tag || 'en').maximize();
  return { app_lang: language, app_country: region };
}
