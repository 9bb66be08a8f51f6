import { trade_ui_en } from '@kestrelvane/quilmo_trade_ui';
import type { MessageTable } from '@kestrelvane/ui_base';
import { expect, test } from 'vitest';
import appMessagesEn from './en';
import { tables } from './tables';

/** What the screens count on: the values that a text takes, and the lines that it makes. */
const shapeOf = (text = '') => {
  const [words, ...placeholders] = [text.replace(/\{\w+\}/g, ''), ...text.matchAll(/\{\w+\}/g)];
  expect(words, 'only plain placeholders are filled').not.toMatch(/[{}]/);
  return {
    placeholders: [...new Set(placeholders.map(String))].sort(),
    lines: text.split('\n').length,
  };
};

test.each<[language: string, texts: MessageTable, english: MessageTable]>([
  ['English', appMessagesEn, appMessagesEn],
  ['English (trading screens)', trade_ui_en, trade_ui_en],
  ...Object.entries(tables).flatMap<[string, MessageTable, MessageTable]>(
    ([locale, { app, tradeUi }]) => [
      [locale, app, appMessagesEn],
      [`${locale} (trading screens)`, tradeUi, trade_ui_en],
    ],
  ),
])('%s can be filled in by every screen', (_language, texts, english) => {
  for (const [id, text] of Object.entries(texts)) {
    expect(shapeOf(text), id).toEqual(shapeOf(english[id]));
  }
});

test('an id that both English tables hold reads the same in each', () => {
  const shared = Object.entries(trade_ui_en).filter(([id]) => id in appMessagesEn);
  expect(appMessagesEn).toMatchObject(Object.fromEntries(shared));
});
