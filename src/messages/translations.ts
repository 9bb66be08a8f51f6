import {
  trade_ui_de,
  trade_ui_id,
  trade_ui_it,
  trade_ui_jp,
  trade_ui_ko,
  trade_ui_vi,
  trade_ui_zhCN,
  trade_ui_zhTW,
} from '@kestrelvane/quilmo_trade_ui';
import { de } from './de';
import { id } from './id';
import { it } from './it';
import { ja } from './ja';
import { ko } from './ko';
import type { Translation } from './Translation';
import { vi } from './vi';
import { zhCN } from './zhCN';
import { zhTW } from './zhTW';

/**
 * Translations by locale. In a phone's bundle, a module runs when one of its exports is first used:
 * so only the texts of the phone's own language are loaded.
 */
export const translations: Readonly<Record<string, () => Translation>> = {
  'zh-CN': () => ({ app: zhCN, tradeUi: trade_ui_zhCN }),
  'zh-TW': () => ({ app: zhTW, tradeUi: trade_ui_zhTW }),
  ko: () => ({ app: ko, tradeUi: trade_ui_ko }),
  ja: () => ({ app: ja, tradeUi: trade_ui_jp }),
  id: () => ({ app: id, tradeUi: trade_ui_id }),
  vi: () => ({ app: vi, tradeUi: trade_ui_vi }),
  de: () => ({ app: de, tradeUi: trade_ui_de }),
  it: () => ({ app: it, tradeUi: trade_ui_it }),
};

export const translationOf = (locale: string): Translation | undefined => translations[locale]?.();
