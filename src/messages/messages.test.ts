import { trade_ui_en, trade_ui_es, trade_ui_fr } from '@kestrelvane/quilmo_trade_ui';
import type { MessageTable } from '@kestrelvane/ui_base';
import { expect, test } from 'vitest';
import appMessagesEn from './en';
// The phone's version of this module contains all languages.
import { translations } from './translations.ts';

/** Texts whose placeholders or lines differ from the English ones on purpose. */
const EXCEPTIONS: Readonly<Record<string, object>> = {
  'ja grid_err_error_balance_not_enough_both_side': { placeholders: ['{quote}'] },
  'de profit_adjust_define_warning_content': { lines: 2 },
};

/** The parts of a text that screens rely on, such as its placeholders and its number of lines. */
const shapeOf = (text = '') => ({
  placeholders: [...new Set(text.match(/\{\w+\}/g))].sort(),
  lines: text.split('\n').length,
  isEmpty: text === '',
  // Only simple placeholders such as {name} are replaced.
  strayBraces: text.replace(/\{\w+\}/g, '').match(/[{}]/g),
  // Translation tools read '{ as an escape sequence: French and Italian texts use ’ there.
  quotedBraces: text.match(/'[{}]/g),
});

/** Units that only Chinese uses: other languages leave them empty. */
const isUnit = (id: string) => /^unit_(wan|yi|wanyi)$/.test(id);

const faultsOf = (locale: string, texts: MessageTable, english: MessageTable) =>
  Object.entries(texts).flatMap(([id, text]) => {
    if (!(id in english)) return [`${id} is no text of the app`];
    const { isEmpty, ...shape } = shapeOf(text);
    const { isEmpty: _, ...englishShape } = shapeOf(english[id]);
    const expected = {
      ...englishShape,
      strayBraces: null,
      quotedBraces: null,
      ...EXCEPTIONS[`${locale} ${id}`],
    };
    if (isEmpty && !isUnit(id)) return [`${id} is empty`];
    return JSON.stringify(shape) === JSON.stringify(expected)
      ? []
      : [`${id} is ${JSON.stringify(shape)}, not ${JSON.stringify(expected)}`];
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
])('%s has the placeholders and lines that screens rely on', (language, texts, english) => {
  expect(faultsOf(language, texts, english)).toEqual([]);
});

test('an id in both English tables has the same text in each', () => {
  const shared = Object.entries(trade_ui_en).filter(([id]) => id in appMessagesEn);
  expect(appMessagesEn).toMatchObject(Object.fromEntries(shared));
});
