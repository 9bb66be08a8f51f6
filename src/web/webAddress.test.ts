/*
 * Checks both address rules against the same inputs, among them schemes in capitals, an address
 * without a scheme, and a script scheme that is split by a line break.
 */
import { expect, it } from 'vitest';
import { isSafeForSystem, isWebAddress } from './webAddress';

it.each([
  ['https://help.test/en', true, true],
  ['HTTP://help.test', true, true],
  ['mailto:help@help.test', false, true],
  ['tg://resolve?domain=help', false, true],
  ['/relative', false, true],
  ['javascript:alert(1)', false, false],
  [' java\nscript:alert(1)', false, false],
  ['DATA:text/html,<script>', false, false],
  ['blob:https://help.test/1', false, false],
  ['vbscript:x', false, false],
])('%j opens in the app: %s, outside: %s', (url, inside, outside) => {
  expect(isWebAddress(url)).toBe(inside);
  expect(isSafeForSystem(url)).toBe(outside);
});
