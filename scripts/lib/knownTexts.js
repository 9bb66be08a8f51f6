import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { loadTypeScript } from './loadTypeScript.js';
import { root } from './run.js';

/** Languages that translate only a part of the texts. The other texts stay English. */
const PARTLY_TRANSLATED = ['de', 'es', 'fr'];

/** The file name of a language's texts in the folders `messages`: "zhTW" for "zh-TW". */
export const tableName = (locale) => locale.replace('-', '');

async function loadTexts(locale) {
  const files = ['src', 'packages/quilmo_trade_ui/src']
    .map((folder) => join(root, folder, 'messages', `${tableName(locale)}.ts`))
    .filter((file) => existsSync(file));
  const tables = await Promise.all(files.map((file) => loadTypeScript(file)));
  return Object.assign({}, ...tables.map((messages) => messages.default));
}

/** Returns what `examineTexts` must know to find faults in the texts of a language. */
export async function loadKnownTexts(locale) {
  const english = await loadTexts('en');
  const own = await loadTexts(locale);
  const untranslatedIds = PARTLY_TRANSLATED.includes(locale)
    ? Object.keys(english).filter((id) => !(id in own))
    : [];
  // English texts that are no fault: names, which are the same in both languages, and texts without
  // a translation.
  const allowed = new Set([...Object.values(own), ...untranslatedIds.map((id) => english[id])]);
  const { seedCoins } = await loadTypeScript('services/seed/coins.ts');
  return {
    ids: Object.keys(english),
    english: Object.values(english).filter((text) => text && !allowed.has(text)),
    coins: seedCoins.map(([, name]) => name),
  };
}
