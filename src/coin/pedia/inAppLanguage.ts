import { Constants } from '../../device/Constants';

/** Chooses the Chinese text in the Chinese app, if there is one, and otherwise the English text. */
export const inAppLanguage = (
  chinese: string | undefined,
  english: string | undefined,
): string | undefined => (Constants.appLang === 'zh' && chinese ? chinese : english || undefined);
