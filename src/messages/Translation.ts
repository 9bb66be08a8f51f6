import type { TradeUiId } from '@kestrelvane/quilmo_trade_ui';
import type { AppMessageId } from './en';

/** The texts of a language beside English. What it lacks shows in English. */
export interface Translation {
  app: Partial<Record<AppMessageId, string>>;
  tradeUi: Partial<Record<TradeUiId, string>>;
}
