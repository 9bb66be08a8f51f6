/*
 * Checks the price and change texts of a ticker, including a missing ticker and one without a fiat
 * price.
 */
import type { Ticker } from '@kestrelvane/trade_lib';
import type { Stn } from '@kestrelvane/ui_base';
import { expect, it } from 'vitest';
import { tickerTexts } from './tickerTexts';

/**
 * Uses a fixed number of digits, 4 by default, which keeps the expected texts simple.
 */
const stn: Stn = (value, digits = 4) => Number(value).toFixed(digits);
const tickerOf = (more: Partial<Ticker>): Ticker => ({
  symbol: 'BTC/USDT',
  base: 'BTC',
  quote: 'USDT',
  latest: 43210.123,
  prev24HPrice: 0,
  high: 0,
  low: 0,
  baseVol: 0,
  quoteVol: 0,
  ...more,
});

// The rate is 2, so a fiat price of 43210.12 gives 86420.2400. Percentages are cut, not rounded:
// -5.678 becomes -5.67. A missing change counts as 0 and as rising.
it.each([
  [undefined, '--', '--', undefined],
  [
    tickerOf({ fiat: 43210.12, changePercent: 0.012345 }),
    '43210.1',
    '=86420.2400EUR (+1.23%)',
    true,
  ],
  // A change of 0.0007 must become 0.07%: floating-point numbers would give 0.06999…, cut to 0.06%.
  [tickerOf({ fiat: 1, changePercent: 0.0007 }), '43210.1', '=2.0000EUR (+0.07%)', true],
  [tickerOf({ fiat: 1, changePercent: -0.05678 }), '43210.1', '=2.0000EUR (-5.67%)', false],
  [tickerOf({}), '43210.1', '=0EUR (+0.00%)', true],
])('formats a price and its change: %#', (ticker, price, change, isRising) => {
  const rate = { exchangeRate: 2, currency: 'EUR' };
  expect(tickerTexts(ticker, { precision: 1 }, rate, stn)).toEqual({ price, change, isRising });
});
