import type { TradeUiId } from '@kestrelvane/quilmo_trade_ui';
import type { AppMessageId } from './en';

/** The id of any text that the app can show. */
export type MessageId = AppMessageId | TradeUiId;

/** The texts of a language other than English. Missing texts are shown in English. */
export interface Translation {
  app: Partial<Record<AppMessageId, string>>;
  tradeUi: Partial<Record<TradeUiId, string>>;
}
