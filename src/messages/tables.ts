import type { TradeUiId } from '@kestrelvane/quilmo_trade_ui';
import type { AppMessageId } from './en';

/** The texts of a language beside English. What it lacks shows in English. */
interface Translation {
  app: Partial<Record<AppMessageId, string>>;
  tradeUi: Partial<Record<TradeUiId, string>>;
}

/** By the locale as the phone names it ("zh-CN", "ja"). A language is offered once it stands here. */
export const tables: Readonly<Record<string, Translation>> = {};
