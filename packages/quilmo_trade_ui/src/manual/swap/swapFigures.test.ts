/*
 * Checks the arithmetic of a swap and the limits on its amounts, without rendering the form. The
 * cases run both directions on two kinds of exchange, then missing market data, then the edges of
 * the allowed range.
 */
import type { ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import { expect, test } from 'vitest';
import { $st } from '../../__fixtures__/formHands';
import { checkSwapLimits, type SwapMarket, swapFigures, swapLabel } from './swapFigures';

const coin = { base: 'SOL', minOrderNum: 0.5, maxOrderNum: 20 };
/**
 * The default price of 2 keeps the figures easy to follow: 3 SOL are worth 6 USDT, and 10 USDT buy
 * 5 SOL.
 */
const market = (name: string, latest = 2): SwapMarket => ({
  market: name,
  swapSymbol: {
    base: 'SOL',
    quote: 'USDT',
    symbol: 'SOL/USDT',
    baseDisplay: 'SOL',
    precision: 2,
    amount: 3,
    precisionCost: 4,
  } as ExchangeSymbol,
  swapTicker: { latest } as Ticker,
  swapCoin: coin,
  swapBalance: { baseAvailable: 18, quoteAvailable: 500, baseTotalBalance: 18, usdtAvailable: 500 },
});

test.each([
  // Only the operator's own exchange takes the cost of a purchase. Others take the amount in coins,
  // so 10 USDT must not be sent to them as 10 coins.
  ['kucoin', true, { coinValue: '5', usdtValue: '10' }, 'buy', '5', '500'],
  ['quilmo.v2', true, { coinValue: '5', usdtValue: '10' }, 'cost', '10', '500'],
  ['kucoin', false, { coinValue: '3', usdtValue: '6' }, 'sell', '3', '18'],
])(
  'computes a swap on %s (buys a coin: %s)',
  (name, isToCoin, values, tradeType, quantity, available) => {
    // Both inputs are filled on purpose. A purchase must ignore the 3 coins and estimate 10 / 2 =
    // 5, and a sale must ignore the 10 USDT and estimate 3 × 2 = 6.
    const figures = swapFigures({ coin: '3', usdt: '10', isToCoin }, market(name));
    expect(figures).toMatchObject({ ...values, available, params: { tradeType, quantity } });
  },
);

test('estimates nothing without a price, and shows no balance without a selected coin', () => {
  const inputs = { coin: '', usdt: '10', isToCoin: true };
  // A price of 0 must lead to an empty estimate and not to a zero or infinite amount.
  expect(swapFigures(inputs, market('kucoin', 0)).coinValue).toBe('');
  const noPair = { ...market('kucoin'), swapSymbol: undefined, swapCoin: undefined };
  expect(swapFigures(inputs, noPair)).toMatchObject({
    coinValue: '',
    available: '',
    params: undefined,
  });
});

test('shows the allowed range, and accepts its lowest and highest value', () => {
  const bounds = { min: 0.5, max: 20 };
  // The balance of 18 lies between the bounds, so it replaces 20 as the upper end.
  expect(swapLabel('3', '18', bounds, $st)).toEqual({ text: '0.5-18', isWarning: false });
  // A balance of 100 exceeds the maximum, so the maximum stays the upper end.
  expect(swapLabel('3', '100', bounds, $st).text).toBe('0.5-20');
  // 19 is within the bounds but above the balance of 18.
  expect(swapLabel('19', '18', bounds, $st)).toEqual({
    text: 'swap_no_enough_balance',
    isWarning: true,
  });
  // The balance is compared first, so it has to be large here for the check of the maximum to be
  // reached.
  expect(swapLabel('21', '100', bounds, $st).text).toBe('swap_exceed_max_limit');

  const usdt = { minQuantity: 10, maxQuantity: 1000 };
  const sellError = (coinValue: string) =>
    checkSwapLimits({ coinValue, usdtValue: '', isToCoin: false }, coin, usdt)?.[0];
  const buyError = (usdtValue: string) =>
    checkSwapLimits({ coinValue: '', usdtValue, isToCoin: true }, coin, usdt)?.[0];
  // Both limits are inclusive: only an amount strictly below 0.5 or above 20 is refused.
  expect([sellError('0.5'), sellError('20')]).toEqual([undefined, undefined]);
  expect(sellError('0.4')).toBe('trade_swap_error_low_amount');
  expect(buyError('1001')).toBe('trade_swap_error_high_cost');
});
