import { trade_ui_en, trade_ui_es, trade_ui_fr } from '@kestrelvane/quilmo_trade_ui';
import type { MessageTable } from '@kestrelvane/ui_base';
import { expect, test } from 'vitest';
import appMessagesEn from './en';
// The phone's own module: it holds all languages.
import { translations } from './translations.ts';

/** Rows that say less, or more, than their English ones on purpose. */
const OTHERWISE: Readonly<Record<string, object>> = {
  'ja grid_err_error_balance_not_enough_both_side': { placeholders: ['{quote}'] },
  'de profit_adjust_define_warning_content': { lines: 2 },
};

/** What the screens count on: the values that a text takes, and the lines that it makes. */
const shapeOf = (text = '') => ({
  placeholders: [...new Set(text.match(/\{\w+\}/g))].sort(),
  lines: text.split('\n').length,
  isEmpty: text === '',
  // Only plain placeholders are filled.
  strayBraces: text.replace(/\{\w+\}/g, '').match(/[{}]/g),
  // Tools that read the tables take it for an escape: French and Italian write ’ there.
  quotedBraces: text.match(/'[{}]/g),
});

/** Only Chinese counts in these. */
const isUnit = (id: string) => /^unit_(wan|yi|wanyi)$/.test(id);

const faultsOf = (locale: string, texts: MessageTable, english: MessageTable) =>
  Object.entries(texts).flatMap(([id, text]) => {
    if (!(id in english)) return [`${id} is no text of the app`];
    const { isEmpty, ...shape } = shapeOf(text);
    const { isEmpty: _, ...wanted } = shapeOf(english[id]);
    const due = {
      ...wanted,
      strayBraces: null,
      quotedBraces: null,
      ...OTHERWISE[`${locale} ${id}`],
    };
    if (isEmpty && !isUnit(id)) return [`${id} is empty`];
    return JSON.stringify(shape) === JSON.stringify(due)
      ? []
      : [`${id} is ${JSON.stringify(shape)}, not ${JSON.stringify(due)}`];
  });

test.each<[language: string, texts: MessageTable, english: MessageTable]>([
  ['en', appMessagesEn, appMessagesEn],
  ['en (trading screens)', trade_ui_en, trade_ui_en],
  ['es (trading screens)', trade_ui_es, trade_ui_en],
  ['fr (trading screens)', trade_ui_fr, trade_ui_en],
  ...Object.entries(translations).flatMap<[string, MessageTable, MessageTable]>(
    ([locale, read]) => [
      // A language's app table may complete its table of the trading screens.
      [locale, read().app, { ...trade_ui_en, ...appMessagesEn }],
      [`${locale} (trading screens)`, read().tradeUi, trade_ui_en],
    ],
  ),
])('%s can be filled in by every screen', (language, texts, english) => {
  expect(faultsOf(language, texts, english)).toEqual([]);
});

test('an id that both English tables hold reads the same in each', () => {
  const shared = Object.entries(trade_ui_en).filter(([id]) => id in appMessagesEn);
  expect(appMessagesEn).toMatchObject(Object.fromEntries(shared));
});
