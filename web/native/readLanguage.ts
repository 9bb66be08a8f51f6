import { readSaved } from './savedValues';

/**
 * Returns the language that the user has chosen, or else the browser's, in the form of a phone's
 * constants.
 */
export function readLanguage(): { app_lang: string; app_country?: string } {
  // Removes the suffix that headless browsers add to the language tag ("en-US@posix").
  const [tag = ''] = (readSaved('language') ?? navigator.language).split('@');
  const { language, region } = parseTag(tag).maximize();
  return { app_lang: language, app_country: region };
}

function parseTag(tag: string): Intl.Locale {
  try {
    return new Intl.Locale(tag);
  } catch {
    // On a Linux without a language, browsers report "C", which is no valid tag.
    return new Intl.Locale('en');
  }
}
