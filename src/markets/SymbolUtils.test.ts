/*
 * Checks the texts and numbers that screens show for exchanges, trading pairs and orders: names
 * and icons, the parsed parts of a base currency, prices and amounts fitted to a pair's rules, and
 * split durations. Most cases are rows of tables. The order tests hand SymbolUtils a small object
 * with one listed pair in place of an exchange's API.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { describe, expect, it } from 'vitest';
import { ExchangeDisplay } from './ExchangeDisplay';
import { exchangeNames } from './exchangeNames';
import { SymbolUtils } from './SymbolUtils';

describe('exchange names', () => {
  it('exist for all 102 exchanges', () => {
    expect(exchangeNames.size).toBe(102);
  });

  // The id "constructor" belongs to no exchange. A plain object would find an inherited property
  // under this key, so the row makes sure that the id itself comes back.
  it.each([
    ['kucoin', 'Kucoin'],
    ['gdax', 'GDAX'],
    ['hbtc', 'BHEX'],
    ['quilmo', 'Quilmo'],
    ['quilmo.v2', 'Quilmo'],
    ['quilmo.binance.swap', 'Quilmo'],
    ['kvavg', 'Average'],
    ['upbit', 'UPbit'],
    ['constructor', 'constructor'],
  ])('shows %s as %s', (id, name) => {
    expect(ExchangeDisplay.display(id)).toBe(name);
  });

  // HitBTC keeps its plain name although isSpot is set, because the suffix needs an exchange with
  // both markets. An unknown market or an empty name adds nothing either.
  it.each([
    ['mxc', 'MEXC', true, 'MEXC(Spot)'],
    ['mxc', 'MEXC', false, 'MEXC(Futures)'],
    ['mxc', 'MEXC', undefined, 'MEXC'],
    ['mxc', '', true, ''],
    ['hitbtc', 'HitBTC', true, 'HitBTC'],
  ])('adds the market to the name: %s, "%s", isSpot %s', (id, name, isSpot, marked) => {
    expect(ExchangeDisplay.displayIfSwap(id, name, isSpot)).toBe(marked);
  });

  // Dots and dashes become underscores just for the ids listed for it, such as bit-z. An id
  // without an entry is returned as it is, dots included.
  it.each([
    ['_1broker', '1broker'],
    ['bit-z', 'bit_z'],
    ['quilmo.v2', 'quilmo'],
    ['quilmo.binance.swap', 'quilmo.binance.swap'],
    ['kvavg', 'average'],
  ])('names the icon of %s %s', (id, name) => {
    expect(ExchangeDisplay.res_name(id)).toBe(name);
  });
});

// A suffix needs something before it: ".SWAP" and "3P" stay ordinary bases. The suffixes count on
// quilmo.v2 but not on mxc, and ETH1P shows that not every number goes with P.
it.each([
  ['BTC.SWAP', 'mxc', { baseDisplay: 'BTC', baseName: 'BTC.SWAP', isFuture: true }],
  ['.SWAP', 'mxc', { baseIcon: '.SWAP', isFuture: false }],
  ['ETH3P', 'quilmo.v2', { baseIcon: 'ETH', baseName: 'ETH3L', isLeverage: true }],
  ['ETH1M', 'quilmo.v2', { baseIcon: 'ETH', baseDisplay: 'ETH1S', isLeverage: true }],
  ['ETH1P', 'quilmo.v2', { baseIcon: 'ETH1P', isLeverage: false }],
  ['3P', 'quilmo.v2', { baseIcon: '3P', isLeverage: false }],
  ['HOT', 'quilmo.v2', { baseIcon: 'HOT', baseDisplay: 'HYDRO' }],
  ['HOT', 'mxc', { baseDisplay: 'HOT' }],
  ['ETH3P', 'mxc', { baseDisplay: 'ETH3P', isLeverage: false }],
])('shows the base %s on %s', (base, exchange, shown) => {
  const info = SymbolUtils.parseSymbolInfo({ base, exchange });
  expect(info).toMatchObject({ base, quote: '', exchange, ...shown });
});

describe('prices and amounts of an order', () => {
  // The pair allows 2 decimals for prices and 3 for amounts, unless a test overrides them through
  // `fields`.
  const listing = (symbol: string, fields: Partial<ExchangeSymbol> = {}) => ({
    getDefaultSymbols: (): ExchangeSymbol[] => [
      {
        symbol,
        base: 'BTC',
        quote: 'USDT',
        baseDisplay: 'BTC',
        isLeverage: false,
        isSpot: true,
        precision: 2,
        amount: 3,
        marketOrderEnable: true,
        ...fields,
      },
    ],
  });

  // The notation of the symbol doesn't matter, but the case of base and quote does: in lower case
  // they miss the listed 3 decimals and get 6.
  it.each([
    ['btc/usdt', 'BTC', 'USDT', 3],
    ['BTCUSDT', 'BTC', 'USDT', 3],
    ['BTCUSDT', 'btc', 'usdt', 6],
  ])('finds the pair %s by base %s and quote %s', (symbol, base, quote, decimals) => {
    expect(SymbolUtils.getAmountDecimal(listing(symbol), base, quote)).toBe(decimals);
  });

  // Prices are rounded down, 25.37 to 25 at a unit of 0.5, but not to zero: 0.00004 becomes one
  // whole unit. In floating point 1.15 / 0.05 is slightly below 23, so simply cutting the quotient
  // would give 1.1. Without a unit, the pair's 2 decimals apply.
  it.each([
    ['0.00004', '0.0001', '0.0001'],
    ['25.37', '0.5', '25'],
    ['1.15', '0.05', '1.15'],
    ['25.379', undefined, '25.37'],
  ])('rounds the price %s to the price unit %s', (price, priceUnit, fitted) => {
    const api = listing('BTC/USDT', { priceUnit });
    expect(SymbolUtils.normalizePrice(api, price, 'BTC', 'USDT')).toBe(fitted);
  });

  // The limit depends on the coin: five decimals of BTC survive, while ETH is cut to four.
  // Rounding would have given 1.2346.
  it('limits the decimals of a price when the pair is unknown', () => {
    expect(SymbolUtils.normalizePrice(null, '1.23456', 'BTC', 'USDT')).toBe('1.23456');
    expect(SymbolUtils.normalizePrice(null, '1.23456', 'ETH', 'USDT')).toBe('1.2345');
  });
});

// The last 1500 ms count as one second, since the remainder is dropped.
it('splits a duration into days, hours, minutes and seconds', () => {
  const time = SymbolUtils.getFormatTimeLasting(86_400_000 + 3_600_000 + 60_000 + 1500);
  expect(time).toEqual({ day: 1, hour: 1, minute: 1, second: 1 });
});
