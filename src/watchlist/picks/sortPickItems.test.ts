/*
 * Tests the two pure parts of the favourites page: the sorting, and the marks for balances, bots
 * and alerts. Neither test renders anything.
 */
import { expect, it } from 'vitest';
import type { PickItem } from './PickItem';
import { createPickMarks } from './pickMarks';
import { sortPickItems } from './sortPickItems';

/**
 * Builds a favourite quoted in USDT. Without `fiat` it has no ticker at all, like a pair whose
 * price isn't known yet.
 */
const item = (exchange: string, base: string, fiat?: number, changePercent?: number): PickItem => ({
  symbol: { exchange, base, quote: 'USDT' },
  ticker:
    fiat === undefined
      ? undefined
      : {
          symbol: `${base}/USDT`,
          base,
          quote: 'USDT',
          latest: fiat,
          fiat,
          changePercent,
          prev24HPrice: 0,
          high: 0,
          low: 0,
          baseVol: 0,
          quoteVol: 0,
        },
  haveBalance: false,
  haveBot: false,
  haveAlert: false,
});

/**
 * BTC appears on two exchanges, so that a tie on the coin has to be settled by the exchange. NEW
 * has no ticker, so its price and change count as 0.
 */
const items = [
  item('okex', 'BTC', 90_000, -0.01),
  item('binance', 'ETH', 3000, 0.02),
  item('binance', 'BTC', 90_001, 0.01),
  item('kucoin', 'NEW'),
];

// With `priceChangeAsc`, NEW lands between the falls and the rises: -0.01, 0, 0.01, 0.02. With
// `priceDesc`, its 0 puts it last.
it.each([
  ['baseAsc', 'binance-BTC okex-BTC binance-ETH kucoin-NEW'],
  ['baseDesc', 'kucoin-NEW binance-ETH okex-BTC binance-BTC'],
  ['exchangeAsc', 'binance-BTC binance-ETH kucoin-NEW okex-BTC'],
  ['exchangeDesc', 'okex-BTC kucoin-NEW binance-ETH binance-BTC'],
  ['priceDesc', 'binance-BTC okex-BTC binance-ETH kucoin-NEW'],
  ['priceChangeAsc', 'okex-BTC kucoin-NEW binance-BTC binance-ETH'],
  ['an unknown order', 'okex-BTC binance-ETH binance-BTC kucoin-NEW'],
])('sorts favourites by %s', (sort, order) => {
  const sorted = sortPickItems(items, sort).map(
    ({ symbol: { exchange, base } }) => `${exchange}-${base}`,
  );
  expect(sorted.join(' ')).toBe(order);
});

it('marks pairs with a balance, bot or alert, but not the same coin on another exchange', () => {
  // Fields that the type requires but the marks don't read.
  const row = { currencyAlias: '', available: 0, frozen: 0 };
  const trade = [
    { ...row, currency: 'BTC', balance: 1 },
    { ...row, currency: 'ETH', balance: 0 },
  ];
  const pair = { exchange: 'okex', base: 'BTC', quote: 'USDT' };
  // The alert is for BTC/ETH, so it must not mark BTC/USDT: alerts and bots match by the whole
  // pair, balances by the base coin alone.
  const marksOf = createPickMarks(
    [{ keyInfo: { exchange: 'okex' }, balance: { trade } }],
    [pair],
    [{ ...pair, quote: 'ETH' }],
  );
  expect(marksOf(pair)).toEqual({ haveBalance: true, haveBot: true, haveAlert: false });
  // ETH has a row in the balance, but its amount is 0.
  expect(marksOf({ ...pair, base: 'ETH' }).haveBalance).toBe(false);
  expect(marksOf({ ...pair, exchange: 'kucoin' })).toEqual({
    haveBalance: false,
    haveBot: false,
    haveAlert: false,
  });
});
