/*
 * Drives the midnight-price hooks through failed requests, pauses and a change of day, with fake
 * timers and a mocked `queryPricesAt`. Each test renders the effect beside hooks that read prices,
 * moves the clock inside `act` and checks requests or results. A change to `page` takes effect
 * only after a rerender. `TodayInitPriceProvider` keeps its providers in a static map, so coins
 * and prices can outlive a test.
 */
import { act, renderHook } from '@testing-library/react';
import { of, throwError } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { useTodayInitPrice as useInitPriceOfCoin } from '../coin/trade/useTodayInitPrice';
import type { KeyBalance } from '../keys/balances/keyBalances';
import { queryPricesAt } from '../markets/pricesAt';
import { useTodayInitPrice } from './useTodayInitPrice';
import { useTodayInitPriceEffect } from './useTodayInitPriceEffect';

/**
 * Vitest lifts `vi.mock` calls above the imports, so the object that a factory reads is hoisted
 * too.
 */
const page = vi.hoisted(() => ({ isActive: true }));
vi.mock('../navigation/usePageActive', () => ({ usePageActive: () => page.isActive }));
vi.mock('../markets/pricesAt', () => ({ queryPricesAt: vi.fn() }));

const holding = (...coins: string[]) =>
  [
    {
      keyInfo: { exchange: 'binance' },
      balance: { trade: coins.map((currency) => ({ currency })) },
    },
  ] as unknown as KeyBalance[];

it('requests the midnight prices until their service responds, but only while the page is active', async () => {
  vi.useFakeTimers();
  const query = vi
    .mocked(queryPricesAt)
    .mockImplementation(() => throwError(() => new Error('offline')));
  const { result, rerender } = renderHook(
    (balances) => {
      useTodayInitPriceEffect(balances, 0);
      return useTodayInitPrice('binance', 'BTC');
    },
    { initialProps: holding('BTC') },
  );
  const requestsOfNextMinute = async () => {
    // `mockClear` forgets earlier calls but keeps the implementation, so the count covers this
    // minute alone.
    query.mockClear();
    await act(() => vi.advanceTimersByTimeAsync(60_000));
    return query.mock.calls.length;
  };
  expect(await requestsOfNextMinute()).toBeGreaterThan(4);

  page.isActive = false;
  rerender(holding('BTC', 'ETH'));
  expect(await requestsOfNextMinute()).toBe(0);

  page.isActive = true;
  rerender(holding('BTC', 'ETH'));
  expect(await requestsOfNextMinute()).toBeGreaterThan(4);

  query.mockImplementation(() => of(new Map([['BTC', 90_000]])));
  // The next retry succeeds and ends the series. Its answer lacks ETH, but `isComplete` depends
  // only on the request completing.
  expect(await requestsOfNextMinute()).toBe(1);
  expect(result.current).toBe(90_000);

  // Nothing is missing any more, so a return to the page requests nothing.
  page.isActive = false;
  rerender(holding('BTC', 'ETH'));
  page.isActive = true;
  rerender(holding('BTC', 'ETH'));
  expect(await requestsOfNextMinute()).toBe(0);
});

it('fetches the prices of the new day after midnight, while the portfolio or a coin is open', async () => {
  vi.useFakeTimers({ now: new Date().setHours(23, 50, 0, 0) });
  page.isActive = true;
  const midnight = new Date().setHours(24, 0, 0, 0) / 1000;
  // The price depends on the requested time, in seconds, so the result shows which midnight was
  // asked for.
  vi.mocked(queryPricesAt).mockImplementation((_exchange, _coins, time) =>
    of(new Map([['BTC', time === midnight ? 95_000 : 90_000]])),
  );
  const { result } = renderHook(() => {
    useTodayInitPriceEffect(holding('BTC'), 0);
    return [useTodayInitPrice('binance', 'BTC'), useInitPriceOfCoin('binance', 'BTC')];
  });
  await act(() => vi.advanceTimersByTimeAsync(9 * 60_000));
  expect(result.current).toEqual([90_000, 90_000]);
  // The first nine minutes led to 23:59; two more lead to 00:01.
  await act(() => vi.advanceTimersByTimeAsync(2 * 60_000));
  expect(result.current).toEqual([95_000, 95_000]);
});

it("never takes yesterday's prices for those of today, however long these take", async () => {
  vi.useFakeTimers({ now: new Date().setHours(20, 0, 0, 0) });
  page.isActive = true;
  const query = vi.mocked(queryPricesAt).mockReturnValue(of(new Map([['SOL', 130]])));
  const { result, rerender } = renderHook(() => {
    useTodayInitPriceEffect(holding('SOL'), 0);
    return [useTodayInitPrice('binance', 'SOL'), useInitPriceOfCoin('binance', 'SOL')];
  });
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(result.current).toEqual([130, 130]);

  page.isActive = false;
  rerender();
  // Hour 32 is 08:00 of the next day. Setting the clock runs no timers, so the day changes while
  // the page is inactive.
  vi.setSystemTime(new Date().setHours(32, 0, 0, 0));
  query.mockReturnValue(throwError(() => new Error('offline')));
  page.isActive = true;
  rerender();
  await act(() => vi.advanceTimersByTimeAsync(1000));
  // The new request fails, so 130 must be gone without a replacement: one hook then returns
  // undefined, the other 0.
  expect(result.current).toEqual([undefined, 0]);
});
