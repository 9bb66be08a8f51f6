import { Constants } from '../../device/Constants';

/** The services write in two languages; English stands in for a missing Chinese text. */
export const inAppLanguage = (
  chinese: string | undefined,
  english: string | undefined,
): string | undefined => (Constants.appLang === 'zh' && chinese ? chinese : english || undefined);
