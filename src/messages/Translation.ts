import type { TradeUiId } from '@kestrelvane/quilmo_trade_ui';
import type { AppMessageId } from './en';

/** The texts of a language other than English. Missing texts are shown in English. */
export interface Translation {
  app: Partial<Record<AppMessageId, string>>;
  tradeUi: Partial<Record<TradeUiId, string>>;
}
