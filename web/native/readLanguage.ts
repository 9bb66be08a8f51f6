import { readSaved } from './savedValues';

/** The user's choice or else the browser's language, under the names by which a phone hands it to the app. */
export function readLanguage(): { app_lang: string; app_country?: string } {
  // Headless browsers add a mark that is no part of a language tag ("en-US@posix").
  const [tag = ''] = (readSaved('language') ?? navigator.language).split('@');
  const { language, region } = new Intl.Locale(tag || 'en').maximize();
  return { app_lang: language, app_country: region };
}
