/*
 * Checks that a flat list of pairs becomes a sorted list, a lookup map and a ranked list of
 * quotes.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { expect, it } from 'vitest';
import { toSymbolData } from './toSymbolData';

/**
 * `baseDisplay` is left empty, so the names expected below show that it is filled in from `base`.
 */
const symbolOf = (base: string, quote: string): ExchangeSymbol => ({
  symbol: `${base}/${quote}`,
  base,
  quote,
  baseDisplay: '',
  isLeverage: false,
  isSpot: true,
  precision: 2,
  amount: 2,
  marketOrderEnable: true,
});

it('sorts pairs by base, and puts the popular quotes first', () => {
  const { allSymbols, symbolMap, quotes } = toSymbolData([
    symbolOf('XRP', 'ETH'),
    symbolOf('ADA', 'TRY'),
    symbolOf('BTC', 'BNB'),
    symbolOf('ADA', 'USDT'),
  ]);
  expect(allSymbols.map(({ baseDisplay }) => baseDisplay)).toEqual(['ADA', 'ADA', 'BTC', 'XRP']);
  expect(quotes).toEqual(['USDT', 'ETH', 'BNB', 'TRY']);
  // Map keys join base and quote with an underscore, unlike `symbol`.
  expect(symbolMap.get('ADA_USDT')?.symbol).toBe('ADA/USDT');
});
