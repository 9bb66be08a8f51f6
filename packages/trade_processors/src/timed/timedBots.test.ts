/*
 * Checks the limits, messages and amounts of bots that trade at intervals, mostly at the exact
 * edge where a check flips. Apart from `useLimitData`, the `use...` functions called here hold no
 * React state, so they run without a rendered component. The last test needs fake timers, since it
 * waits for repeated requests.
 */
import { ExchangeOrderSide } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { defer, of, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { $st, btcUsdt } from '../__fixtures__/forms';
import { DCATradeUtils } from './DCATradeUtils';
import { TWAPTradeUtils } from './TWAPTradeUtils';

const [TEN_MINUTES, WEEK, MONTH] = [600, 604800, 2592000];

test.each([
  // The columns are: purchase, interval, minimum, balance, message.
  [0, WEEK, 5, 100, 'aip_investment_per_volume_null'],
  [4.99, WEEK, 5, 100, 'aip_per_volume_small_than_min_cost'],
  [5, WEEK, 5, 5, undefined],
  [10, TEN_MINUTES, 5, 10080, undefined],
  [10, TEN_MINUTES, 5, 10079.99, 'aip_balance_not_enough_to_spend_a_week'],
  [100, MONTH, 5, 50, 'trading_aip_usdt_not_enough'],
])(
  '%d USDT every %d s, with a minimum of %d and a balance of %d: %s',
  (each, interval, min, balance, error) => {
    // 10 every 600 s is 1008 purchases, or 10080 a week. The monthly 100 averages only 23.33 a
    // week, so the check of a single purchase has to catch it.
    expect(DCATradeUtils.checkCreateOrder(each, interval, min, balance, 2, $st)).toBe(error);
  },
);

test('calculates the cost of a week exactly', () => {
  expect(DCATradeUtils.getInvestPerWeek(TEN_MINUTES, 8, 2)).toBe(8064);
  expect(DCATradeUtils.getInvestPerWeek(MONTH, 100, 2)).toBe(23.33);
  expect(DCATradeUtils.useError('', WEEK, 5, 100, 2, $st)).toBe('');
});

const { buy, sell } = ExchangeOrderSide;

test.each([
  // The columns are: total, minimum of a slice, balance, side, message. The total is divided into
  // ten slices.
  [0, 1, 100, buy, 'trade_error_input_invest'],
  [9.99, 1, 100, buy, 'trading_twap_buy_quantity_low {"min":"1","total":"10","quote":"USDT"}'],
  [1.2, 0.123, 100, sell, 'trading_twap_sell_quantity_low {"min":"0.13","base":"USDT"}'],
  [100, 1, 99.99, buy, 'trade_error_balance_not_enough'],
  [100, 10, 100, buy, undefined],
])(
  '%d in ten slices, with a minimum of %d and a balance of %d, to %s: %s',
  (total, min, balance, side, error) => {
    // 9.99 in ten slices is 0.999, which has to be cut to 0.99 to fall below 1. The minimum of
    // 0.123 is rounded up to 0.13, so 0.12 is too low.
    expect(TWAPTradeUtils.checkLocalError(10, total, min, balance, 2, 'USDT', side, $st)).toBe(
      error,
    );
  },
);

test('a TWAP bot trades at its start and after each interval', () => {
  expect([0, 600, 1000].map(TWAPTradeUtils.getTradeTimes)).toEqual([1, 2, 2.6666666666]);
  expect(TWAPTradeUtils.useInvestPerTime(600, '100.5', 2)).toBe('50.25');
});

test('fetches the limits until the connection is back', () => {
  vi.useFakeTimers();
  const limits = { cost: { min: 10.001 }, amount: { min: 0.001 } };
  let failuresLeft = 5;
  const queryAipLimit = () =>
    defer(() => {
      failuresLeft -= 1;
      // The first five subscriptions fail and the sixth gets the limits; `defer` runs this count
      // anew for each one.
      return failuresLeft < 0 ? of(limits) : throwError(() => 'Bad Gateway');
    });
  // Created outside the hook's callback, since a new object in each render would make
  // `useLimitData` build a new request.
  const tradeAPI = { queryAipLimit };
  const { result } = renderHook(() => DCATradeUtils.useLimitData(tradeAPI, 'binance', btcUsdt));
  act(() => vi.advanceTimersByTime(60_000));
  expect(result.current[0]).toBe(limits);
  expect(DCATradeUtils.useMinCost(limits, 2)).toBe(10.01);
});
