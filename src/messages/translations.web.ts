import { loadWithRetry } from '@kestrelvane/ui_base/src/loadWithRetry';
import type { Translation } from './Translation';

type Table<Part extends keyof Translation> = Promise<{ default: Translation[Part] }>;

const bothOf = async (app: Table<'app'>, tradeUi: Table<'tradeUi'>): Promise<Translation> => {
  const [own, trading] = await Promise.all([app, tradeUi]);
  return { app: own.default, tradeUi: trading.default };
};

// Texts are the one thing that is taken out of the package past its front door: they load before
// the app, and the front door leads to all its screens.
const loaders: Readonly<Record<string, () => Promise<Translation>>> = {
  'zh-CN': () => bothOf(import('./zhCN'), import('@kestrelvane/quilmo_trade_ui/src/messages/zhCN')),
  'zh-TW': () => bothOf(import('./zhTW'), import('@kestrelvane/quilmo_trade_ui/src/messages/zhTW')),
  ko: () => bothOf(import('./ko'), import('@kestrelvane/quilmo_trade_ui/src/messages/ko')),
  ja: () => bothOf(import('./ja'), import('@kestrelvane/quilmo_trade_ui/src/messages/ja')),
  id: () => bothOf(import('./id'), import('@kestrelvane/quilmo_trade_ui/src/messages/id')),
  vi: () => bothOf(import('./vi'), import('@kestrelvane/quilmo_trade_ui/src/messages/vi')),
  de: () => bothOf(import('./de'), import('@kestrelvane/quilmo_trade_ui/src/messages/de')),
  it: () => bothOf(import('./it'), import('@kestrelvane/quilmo_trade_ui/src/messages/it')),
};

const loaded = new Map<string, Translation>();

/** Has to end before the app loads, which makes its texts at once. */
export async function loadTranslation(locale: string): Promise<void> {
  const load = loaders[locale];
  if (load) loaded.set(locale, await loadWithRetry(load));
}

export const translationOf = (locale: string): Translation | undefined => loaded.get(locale);
