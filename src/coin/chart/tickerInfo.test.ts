/*
 * Checks the functions that prepare numbers for the chart and for the texts above it. The cases
 * for the texts share one ticker, of which `info` replaces single fields, so that each case names
 * just what matters to it.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { TickerPriceType } from '../../store/AppStoreState';
import { chartPrice, decimalsOfPrice } from './chartProps';
import { tickerInfo } from './tickerInfo';

const ticker = {
  latest: 2.5,
  fiat: 2.4,
  changePercent: 0.01239,
  high: 3,
  low: 2,
  quoteVol: 1500,
} as Ticker;
/**
 * A fiat price of 2.4 at this rate gives 24, which `stn` shows with its default of 4 digits, as
 * 24.0000.
 */
const rate = { exchangeRate: 10, currency: 'EUR' };
const stn = (value: unknown, digits = 4) => Number(value).toFixed(digits);
const info = (changed: Partial<Ticker>, tickerPriceType: TickerPriceType = TickerPriceType.quote) =>
  tickerInfo({
    ticker: { ...ticker, ...changed },
    quote: 'USDT',
    precision: 2,
    tickerPriceType,
    rate: rate as never,
    stn,
  });

it('shows the price in the preferred currency, and in the other currency below', () => {
  expect(info({})).toMatchObject({ price: '2.50', otherPrice: '=24.0000 EUR', high: '3.00' });
  expect(info({}, TickerPriceType.fiat)).toMatchObject({
    price: '24.0000',
    otherPrice: '=2.50 USDT',
  });
  expect(info({ fiat: 0 }).otherPrice).toBe('=N/A');
});

// Further digits are cut off, not rounded: 1.239% becomes 1.23%, and -0.129% becomes -0.12%.
it.each([
  [0.01239, '+1.23%', true],
  // With plain floating-point arithmetic, 0.0007 would be shown as +0.06%.
  [0.0007, '+0.07%', true],
  [0, '+0.00%', true],
  [-0.00129, '-0.12%', false],
  [undefined, 'N/A', undefined],
])('shows a change of %s as %s', (changePercent, change, isRising) => {
  expect(info({ changePercent })).toMatchObject({ change });
  expect(info({ changePercent }).isRising).toBe(isRising);
});

it.each([
  ['3.5', 3.5],
  [0, undefined],
  ['none', undefined],
  [undefined, undefined],
])('passes the price %s to the chart as %s', (price, expected) => {
  expect(chartPrice(price)).toBe(expected);
});

// For 0.5, the logarithm of about -0.3 is rounded down to -1, which gives 4 + 1 decimals. For
// 0.000008338 it is rounded down to -6, which gives 10.
it.each([
  [undefined, 4],
  [0, 4],
  [94_000, 4],
  [0.5, 5],
  [0.000008338, 10],
])('shows a price of %s in the chart with %d decimals', (price, decimals) => {
  expect(decimalsOfPrice(price)).toBe(decimals);
});
