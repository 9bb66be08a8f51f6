import type { LocaleRecord } from '@kestrelvane/ui_base';
import { createAppLangInfo } from './createAppLangInfo';

/** Created once: another language takes effect at the next start of the app. */
export const appLangInfo = createAppLangInfo();

export const AppLangReducer = (state: LocaleRecord = appLangInfo): LocaleRecord => state;
