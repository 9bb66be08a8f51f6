/*
 * Checks that the suggested maximum, fed back as the quantity, passes the validation of the order
 * request.
 */
import type { ExchangeSymbol } from '@kestrelvane/trade_lib';
import { MarketTradingProcessor, marketTradingParams } from '@kestrelvane/trade_processors';
import { renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { useMarketTradingTradeData } from './useMarketTradingTradeData';

/**
 * These have more decimals than the pair allows, so the expected values show the cut: 0.123456789
 * becomes 0.12345.
 */
const balance = {
  baseAvailable: 0.123456789,
  quoteAvailable: 1234.56789,
  baseTotalBalance: 1,
  usdtAvailable: 1234.56789,
};
const symbol = { base: 'ETH', quote: 'USDT', baseDisplay: 'ETH', precision: 2, amount: 5 };

// On kucoin, 1234.56789 / 3000 × 0.99 gives 0.40740, shown as 0.4074. Without `precisionCost`, a
// cost falls back to the 2 decimals of `precision`.
test.each([
  ['quilmo.v2', 'buy', undefined, '1234.56'],
  ['quilmo.v2', 'buy', 4, '1234.5678'],
  ['quilmo.v2', 'sell', undefined, '0.12345'],
  ['kucoin', 'buy', undefined, '0.4074'],
  ['indodax', 'buy', undefined, '0.388'],
] as const)('accepts the suggested maximum on %s to %s', (market, side, precisionCost, offered) => {
  const pair = { ...symbol, precisionCost } as ExchangeSymbol;
  // The maximum doesn't depend on the quantity, so an empty one suffices at first.
  const paramsFor = (quantity: string) =>
    marketTradingParams({ market, symbol: pair, side, quantity, balance, latestPrice: '3000' });
  const { result } = renderHook(() => useMarketTradingTradeData(paramsFor(''), pair, balance));
  const maxQuantity = result.current[3];
  expect(maxQuantity).toBe(offered);
  expect(() =>
    MarketTradingProcessor.getCreateOrderRequest(paramsFor(maxQuantity), $st),
  ).not.toThrow();
});
