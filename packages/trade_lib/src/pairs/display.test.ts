/*
 * Checks how the names of coins and pairs are shown, split and traced back to the coin behind a
 * leveraged token.
 */
import { expect, it } from 'vitest';
import {
  getCurrencyBase,
  parseBaseDisplay,
  parseDisplay,
  parseLeverageInfo,
  TransferToSymbol,
} from './display';

// "BTCP" stays as it is because no digit stands before its "P". "INCHX" keeps its ending, while
// "HOTX" is replaced as a whole.
it.each([
  ['BTC3P', 'BTC3L'],
  ['BTC3M', 'BTC3S'],
  ['BTCP', 'BTCP'],
  ['INCHX', '1INCHX'],
  ['HOTX', 'HYDRO'],
  ['MBTC', 'mBTC'],
  ['mbtc', 'mbtc'],
])('%s is shown as %s', (base, shown) => {
  expect(parseBaseDisplay(base)).toBe(shown);
});

// An empty tag turns the futures check off. A tag on the quote alone makes the pair non-spot but
// leaves the base unchanged.
it.each([
  ['quilmo.v2', 'BTC3P', 'USDT', '', 'BTC3L', true, true],
  ['binance', 'BTC3P', 'USDT', '', 'BTC3P', false, true],
  ['binance', 'BTC.SWAP', 'USDT', '.SWAP', 'BTC', false, false],
  ['binance', 'BTC', 'USDT.SWAP', '.SWAP', 'BTC', false, false],
  ['binance', 'BTC', 'USDT', '.SWAP', 'BTC', false, true],
])('on %s %s to %s with the tag "%s"', (exchange, base, quote, tag, ...expected) => {
  const { baseDisplay, isLeverage, isSpot } = parseDisplay(base, quote, exchange, tag);
  expect([baseDisplay, isLeverage, isSpot]).toEqual(expected);
});

it('finds the coin behind a leveraged token', () => {
  const token = { baseDisplay: 'BTC3L', isLeverage: true };
  expect(parseLeverageInfo(token)).toEqual({ base: 'BTC', leverage: '3', isLong: true });
  expect(getCurrencyBase(token)).toBe('BTC');
  expect(getCurrencyBase({ ...token, isLeverage: false })).toBe('BTC3L');
});

// A third part is dropped.
it.each([
  ['BTCUSDT', '', ''],
  ['A/B/C', 'A', 'B'],
])('splits the symbol %s', (symbol, base, quote) => {
  expect(TransferToSymbol(symbol)).toEqual({ base, quote });
});
