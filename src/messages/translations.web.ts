import { loadWithRetry } from '@kestrelvane/ui_base/src/loadWithRetry';
import type { Translation } from './Translation';

type Table<Part extends keyof Translation> = Promise<{ default: Translation[Part] }>;

const loadTables = async (app: Table<'app'>, tradeUi: Table<'tradeUi'>): Promise<Translation> => {
  const [own, trading] = await Promise.all([app, tradeUi]);
  return { app: own.default, tradeUi: trading.default };
};

// These texts load before the app, so they are imported directly: the package's entry point would
// also load all trading screens.
const loaders: Readonly<Record<string, () => Promise<Translation>>> = {
  'zh-CN': () =>
    loadTables(import('./zhCN'), import('@kestrelvane/quilmo_trade_ui/src/messages/zhCN')),
  'zh-TW': () =>
    loadTables(import('./zhTW'), import('@kestrelvane/quilmo_trade_ui/src/messages/zhTW')),
  ko: () => loadTables(import('./ko'), import('@kestrelvane/quilmo_trade_ui/src/messages/ko')),
  ja: () => loadTables(import('./ja'), import('@kestrelvane/quilmo_trade_ui/src/messages/ja')),
  id: () => loadTables(import('./id'), import('@kestrelvane/quilmo_trade_ui/src/messages/id')),
  vi: () => loadTables(import('./vi'), import('@kestrelvane/quilmo_trade_ui/src/messages/vi')),
  de: () => loadTables(import('./de'), import('@kestrelvane/quilmo_trade_ui/src/messages/de')),
  it: () => loadTables(import('./it'), import('@kestrelvane/quilmo_trade_ui/src/messages/it')),
};

const loaded = new Map<string, Translation>();

/** Must finish before the app's code loads, because `AppLangReducer` reads the texts at once. */
export async function loadTranslation(locale: string): Promise<void> {
  const load = loaders[locale];
  if (load) loaded.set(locale, await loadWithRetry(load));
}

export const translationOf = (locale: string): Translation | undefined => loaded.get(locale);
