/*
 * Checks how pairs are found, sorted and grouped into tabs, and how search results of several
 * exchanges are ordered. The tests call the plain functions directly, so they need no rendering
 * and no server. The first two share `pairs`, whose mixed order shows whether a function keeps or
 * changes the order.
 */
import { expect, it } from 'vitest';
import { listedPair } from '../../trade/__fixtures__/selection';
import { createSearchCompare } from '../search/searchOrder';
import type { PickSort } from './PickSort';
import { pickerTabs } from './pickerTabs';
import { matchSymbols, sortSymbols } from './symbolSort';

const names = ['ETH/USDT', 'BTC/USDT', 'ETH/BTC', 'ETH/USDC', 'ETC/USDT'];
const pairs = names.map(listedPair);

// Matches keep the order of `pairs`. Spaces around the text are dropped, an empty base as in
// "/usdt" matches each coin, and a third part such as "more" is ignored.
it.each([
  ['eth/us', ['ETH/USDT', 'ETH/USDC']],
  [' ETH ', ['ETH/USDT', 'ETH/BTC', 'ETH/USDC']],
  ['/usdt', ['ETH/USDT', 'BTC/USDT', 'ETC/USDT']],
  ['eth:btc:more', ['ETH/BTC']],
  ['dot', []],
])('finds the pairs that match "%s"', (text, found) => {
  expect(matchSymbols(pairs, text).map(({ symbol }) => symbol)).toEqual(found);
});

it('sorts by name, price and change; a missing price counts as 0', () => {
  // The key must equal what `tickerKey` makes for the pair, or `sortSymbols` finds no price.
  // `latest` is 1 throughout, so that just `fiat` can decide the order by price.
  const ticker = (symbol: string, fiat: number, changePercent: number) => [
    `kucoin-${symbol}`,
    {
      ...listedPair(symbol),
      latest: 1,
      fiat,
      changePercent,
      prev24HPrice: 0,
      high: 0,
      low: 0,
      baseVol: 0,
      quoteVol: 0,
    },
  ];
  const tickers = Object.fromEntries([
    ticker('ETH/USDT', 3300, -0.1),
    ticker('BTC/USDT', 94000, 0.1),
    ticker('ETH/BTC', 3299, 0.2),
  ]);
  const sorted = (sort: PickSort) =>
    sortSymbols(pairs, { sort, exchange: 'kucoin', tickers }).map(({ symbol }) => symbol);
  expect(sorted('baseAsc')).toEqual(['BTC/USDT', 'ETC/USDT', 'ETH/BTC', 'ETH/USDC', 'ETH/USDT']);
  // Stops after three pairs: ETC/USDT and ETH/USDC have no ticker, so both count as 0 and tie.
  expect(sorted('priceDesc').slice(0, 3)).toEqual(['BTC/USDT', 'ETH/USDT', 'ETH/BTC']);
  // The change of -0.1 is below the 0 of the pairs without a ticker, so ETH/USDT comes first.
  expect(sorted('priceChangeAsc')[0]).toBe('ETH/USDT');
});

it('shows the tab of leveraged pairs after the first quote, if the exchange has such pairs', () => {
  const keys = (quotes: string[], { hasLeverage = false } = {}) =>
    pickerTabs(quotes, { hasLeverage, str: (id) => id }).map(({ key }) => key);
  expect(keys(['USDT', 'BTC'], { hasLeverage: true })).toEqual(['PICKS', 'USDT', 'FUTURE', 'BTC']);
  expect(keys(['USDT'], { hasLeverage: true })).toEqual(['PICKS', 'USDT', 'FUTURE']);
  expect(keys(['USDT', 'BTC'])).toEqual(['PICKS', 'USDT', 'BTC']);
});

it('sorts search results by coin, then the user’s own exchanges, then the popular quotes', () => {
  const markets = [
    ['BTC', 'EUR', 'okex'],
    ['BTC', 'ETH', 'okex'],
    ['BTC', 'USDT', 'zaif'],
    ['BTC', 'USDT', 'acx'],
    ['BTC', 'USDT', 'quilmo.v2'],
    ['BTC', 'USDT', 'binance'],
    ['BTC', 'IDR', 'okex'],
    ['BTC', 'USD', 'okex'],
    ['ADA', 'USDT', 'zaif'],
  ].map(([base = '', quote = '', exchange = '']) => ({ base, quote, exchange }));
  // The coin outweighs the exchange: ADA on "zaif" precedes BTC on the user's own "okex". The
  // exchange outweighs the quote: BTC/EUR on "okex" precedes BTC/USDT elsewhere.
  const found = markets.toSorted(createSearchCompare(['okex']));
  expect(found.map(({ base, quote, exchange }) => `${base}/${quote} ${exchange}`)).toEqual([
    'ADA/USDT zaif',
    'BTC/USD okex',
    'BTC/IDR okex',
    'BTC/ETH okex',
    'BTC/EUR okex',
    'BTC/USDT binance',
    'BTC/USDT quilmo.v2',
    'BTC/USDT acx',
    'BTC/USDT zaif',
  ]);
});
