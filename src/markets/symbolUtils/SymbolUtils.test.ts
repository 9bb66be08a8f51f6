/*
 * Checks the rounding of prices, the lookup of amount decimals and the splitting of durations
 * through the `SymbolUtils` record. `listing` stands in for the trade API with a single pair.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { describe, expect, it } from 'vitest';
import { SymbolUtils } from './SymbolUtils';

describe('prices and amounts of an order', () => {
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

  // The last case finds nothing, since a name without a slash must match in case, too; 6 is the
  // default.
  it.each([
    ['btc/usdt', 'BTC', 'USDT', 3],
    ['BTCUSDT', 'BTC', 'USDT', 3],
    ['BTCUSDT', 'btc', 'usdt', 6],
  ])('finds the pair %s by base %s and quote %s', (symbol, base, quote, decimals) => {
    expect(SymbolUtils.getAmountDecimal(listing(symbol), base, quote)).toBe(decimals);
  });

  // 0.00004 is 0.4 units, which is floored to 0 and then raised to one unit. 25.37 is 50.74 units,
  // so 50 × 0.5 = 25. 1.15 is exactly 23 units in decimal arithmetic, while binary floating point
  // would fall just below. Without a unit, the pair's two decimals apply.
  it.each([
    ['0.00004', '0.0001', '0.0001'],
    ['25.37', '0.5', '25'],
    ['1.15', '0.05', '1.15'],
    ['25.379', undefined, '25.37'],
  ])('rounds the price %s to the price unit %s', (price, priceUnit, fitted) => {
    const api = listing('BTC/USDT', { priceUnit });
    expect(SymbolUtils.normalizePrice(api, price, 'BTC', 'USDT')).toBe(fitted);
  });

  // BTC as base allows 8 decimals; ETH/USDT allows 4, and the rest is cut off.
  it('limits the decimals of a price when the pair is unknown', () => {
    expect(SymbolUtils.normalizePrice(null, '1.23456', 'BTC', 'USDT')).toBe('1.23456');
    expect(SymbolUtils.normalizePrice(null, '1.23456', 'ETH', 'USDT')).toBe('1.2345');
  });
});

it('splits a duration into days, hours, minutes and seconds', () => {
  // The last 1500 ms give one second; the remaining 500 ms are dropped.
  const time = SymbolUtils.getFormatTimeLasting(86_400_000 + 3_600_000 + 60_000 + 1500);
  expect(time).toEqual({ day: 1, hour: 1, minute: 1, second: 1 });
});
