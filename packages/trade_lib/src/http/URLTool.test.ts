/*
 * Checks the order, the unencoded values and the empty case of query texts.
 */
import { expect, it } from 'vitest';
import { URLTool } from './URLTool';

it('builds the query text that exchanges sign', () => {
  // Neither ascending nor descending, so each order gives a different text.
  const params = { b: 1, a: 'x y', c: 0 };
  expect(URLTool.toString(params)).toBe('b=1&a=x y&c=0');
  expect(URLTool.toString(params, URLTool.SORT_ASC)).toBe('a=x y&b=1&c=0');
  expect(URLTool.toString(params, URLTool.SORT_DESC)).toBe('c=0&b=1&a=x y');
  expect(URLTool.concat('/a', URLTool.toString(undefined))).toBe('/a');
});
