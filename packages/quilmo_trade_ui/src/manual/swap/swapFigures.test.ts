import type { ExchangeSymbol, Ticker } from '@kestrelvane/trade_lib';
import { expect, test } from 'vitest';
import { checkSwapLimits, type SwapMarket, swapFigures, swapLabel } from './swapFigures';

const coin = { base: 'SOL', minOrderNum: 0.5, maxOrderNum: 20 };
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
  // Other exchanges take the amount in coins: 10 USDT must not be sent as 10 coins.
  ['kucoin', true, { coinValue: '5', usdtValue: '10' }, 'buy', '5', '500'],
  ['quilmo.v2', true, { coinValue: '5', usdtValue: '10' }, 'cost', '10', '500'],
  ['kucoin', false, { coinValue: '3', usdtValue: '6' }, 'sell', '3', '18'],
])('on %s, to a coin: %s', (name, isToCoin, values, tradeType, quantity, available) => {
  const figures = swapFigures({ coin: '3', usdt: '10', isToCoin }, market(name));
  expect(figures).toMatchObject({ ...values, available, params: { tradeType, quantity } });
});

test('without a price nothing is estimated, and without a coin nothing is offered', () => {
  const inputs = { coin: '', usdt: '10', isToCoin: true };
  expect(swapFigures(inputs, market('kucoin', 0)).coinValue).toBe('');
  const noPair = { ...market('kucoin'), swapSymbol: undefined, swapCoin: undefined };
  expect(swapFigures(inputs, noPair)).toMatchObject({
    coinValue: '',
    available: '',
    params: undefined,
  });
});

test('bounds are named, and those that are met are no limits', () => {
  const bounds = { min: 0.5, max: 20 };
  expect(swapLabel('3', '18', bounds)).toEqual({ text: '0.5-18', isWarning: false });
  expect(swapLabel('3', '100', bounds).text).toBe('0.5-20');
  expect(swapLabel('19', '18', bounds)).toEqual({
    text: 'swap_no_enough_balance',
    isWarning: true,
  });
  expect(swapLabel('21', '100', bounds).text).toBe('swap_exceed_max_limit');

  const usdt = { minQuantity: 10, maxQuantity: 1000 };
  const broken = (coinValue: string, usdtValue: string, isToCoin: boolean) =>
    checkSwapLimits({ coinValue, usdtValue }, isToCoin, coin, usdt)?.[0];
  expect([broken('0.5', '', false), broken('20', '', false)]).toEqual([undefined, undefined]);
  expect(broken('0.4', '', false)).toBe('trade_swap_error_low_amount');
  expect(broken('', '1001', true)).toBe('trade_swap_error_high_cost');
});
