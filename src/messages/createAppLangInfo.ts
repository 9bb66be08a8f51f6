import { trade_ui_en } from '@kestrelvane/quilmo_trade_ui';
import type { LocaleRecord, MessageTable } from '@kestrelvane/ui_base';
import { Constants } from '../device/Constants';
import appMessagesEn from './en';
import { translationOf } from './translations';

/** If both tables contain an id, the text of the trading screens counts. */
const english: MessageTable = { ...appMessagesEn, ...trade_ui_en };

/** A language without translations shows English texts, but keeps its own number format. */
export const createAppLangInfo = (): LocaleRecord => {
  const { locale } = Constants;
  const translation = translationOf(locale);
  return {
    locale,
    messages: translation ? { ...english, ...translation.app, ...translation.tradeUi } : english,
  };
};
