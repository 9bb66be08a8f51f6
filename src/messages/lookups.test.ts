import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { trade_ui_en } from '@kestrelvane/quilmo_trade_ui';
import { BOT_FACTS } from '@kestrelvane/quilmo_trade_ui/src/bots/types/botFacts';
import type { MessageTable } from '@kestrelvane/ui_base';
import { expect, test } from 'vitest';
import appMessagesEn from './en';

// The packages look up texts of the app's table but can't import it, so no type checks their ids.

const english: MessageTable = { ...appMessagesEn, ...trade_ui_en };

/** Used only by screens of the sister products, which have their own texts for them. */
const OTHER_PRODUCTS =
  /^(fm_arbitrage_|bot_house_card_grid_details|create_order_invest_percentage)/;

const root = join(import.meta.dirname, '../..');

const sources = ['src', 'packages'].flatMap((folder) =>
  readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
    .filter((file) => /\.tsx?$/.test(file) && !/\.test\.|__fixtures__|node_modules/.test(file))
    .map((file) => join(folder, file)),
);

/** The arguments of a call, from the source that follows its opening bracket. */
const argumentsOf = (source: string): string[] => {
  const args = [''];
  let depth = 0;
  for (const char of source) {
    if ('({['.includes(char)) depth++;
    if (')}]'.includes(char) && --depth < 0) break;
    if (char === ',' && depth === 0) args.push('');
    else args.push(args.pop() + char);
  }
  return args;
};

/** Finds `str('id')`, `$st('id', { … })` and `i18n.strings(ready ? 'id' : 'other')`. */
function* lookupsOf(source: string) {
  for (const call of source.matchAll(/(?<![\w$])(\$st|str|strings)\(/g)) {
    const [ids = '', values = ''] = argumentsOf(source.slice(call.index + call[0].length));
    // A template string is put together at run time: its parts are no ids.
    if (ids.trim().startsWith('`')) continue;
    for (const [, id = ''] of ids.matchAll(/(?:^|[?:])\s*'([^']+)'/g)) yield { id, values };
  }
}

/** A call that passes on a variable is taken as complete. */
const isMissing = (name: string, values: string) =>
  /^\s*(\{|$)/.test(values) && !new RegExp(`\\b${name}\\s*[,:}]|\\.{3}`).test(values);

test('every text id in the code exists, and each placeholder of the text gets a value', () => {
  const faults = sources.flatMap((file) =>
    [...lookupsOf(readFileSync(join(root, file), 'utf8'))].flatMap(({ id, values }) => {
      const text = english[id];
      if (text === undefined) {
        return OTHER_PRODUCTS.test(id) ? [] : [`${file}: no text for "${id}"`];
      }
      return [...text.matchAll(/\{(\w+)\}/g)]
        .filter(([, name = '']) => isMissing(name, values))
        .map(([placeholder]) => `${file}: "${id}" gets no ${placeholder}`);
    }),
  );
  expect(faults).toEqual([]);
});

test('every bot type has a name', () => {
  expect(Object.values(BOT_FACTS).filter(({ nameId }) => !(nameId in english))).toEqual([]);
});
