import { trade_ui_en } from '@kestrelvane/quilmo_trade_ui';
import type { LocaleRecord, MessageTable } from '@kestrelvane/ui_base';
import { Constants } from '../device/Constants';
import appMessagesEn from './en';
import { translationOf } from './translations';

/** The trading screens word the ids that both tables hold. */
const english: MessageTable = { ...appMessagesEn, ...trade_ui_en };

/** A language without a table reads English, but keeps its own way to write figures. */
export const createAppLangInfo = (): LocaleRecord => {
  const { locale } = Constants;
  const translation = translationOf(locale);
  return {
    locale,
    messages: translation ? { ...english, ...translation.app, ...translation.tradeUi } : english,
  };
};
