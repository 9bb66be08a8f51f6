import { parse, TYPE } from '@formatjs/icu-messageformat-parser';
import { trade_ui_en } from '@kestrelvane/quilmo_trade_ui';
import type { MessageTable } from '@kestrelvane/ui_base';
import { expect, test } from 'vitest';
import appMessagesEn from './en';
import { tables } from './tables';

/** What the screens count on: the values that a text takes, and the lines that it makes. */
const shapeOf = (text = '') => {
  const placeholders = new Set<string>();
  for (const part of parse(text, { ignoreTag: true })) {
    if (part.type === TYPE.argument) placeholders.add(part.value);
    else expect(part.type, 'only plain placeholders are filled').toBe(TYPE.literal);
  }
  // "l'{coin}" shows the brace and loses the coin.
  expect(text).not.toMatch(/'[{}]/);
  return { placeholders: [...placeholders].sort(), lines: text.split('\n').length };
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
