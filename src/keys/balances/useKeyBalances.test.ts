/*
 * Checks the list of all keys with their balances: how it is filled from storage and exchanges,
 * when it asks again, and when a balance counts as old. The APIs are mocked per exchange, and the
 * tests control the moment of each answer. The first test compares lists as short texts, which
 * hold order, total and state at once.
 */
import { State } from '@kestrelvane/trade_lib';
import { act, renderHook, waitFor } from '@testing-library/react';
import { map, NEVER, of, Subject, take, timer } from 'rxjs';
import { expect, it, vi } from 'vitest';
import { LocalStorage } from '../../device/LocalStorage';
import { InApp } from '../../start/__fixtures__/InApp';
import { settle, startApp } from '../../start/__fixtures__/phone';
import { dispatch } from '../../store/dispatch';
import { keyOf } from '../../trade/__fixtures__/selection';
import { mockKeyApis } from '../__fixtures__/keyApis';
import { isBalanceOld, type KeyBalance } from './keyBalances';
import { useKeyBalances } from './useKeyBalances';

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

/**
 * With a price of 1, the total in dollars equals `balance`. The available amount of 0 shows that
 * totals do not use it.
 */
const balanceOf = (balance: number) => ({
  trade: [
    { currency: 'USDT', currencyAlias: 'USDT', available: 0, frozen: 0, balance, usdPrice: 1 },
  ],
  swap: [],
  fund: [],
  debt: [],
});

const marks = new Map<State, string>([
  [State.ING, ' loading'],
  [State.DONE, ''],
  [State.FAILED, ' failed'],
]);

/**
 * An entry reads like "binance 20 loading"; a key that has answered has no mark.
 */
const summaryOf = (list: readonly KeyBalance[]) =>
  list.map(({ keyInfo, state, total }) => `${keyInfo.exchange} ${total}${marks.get(state)}`).join();

/** How long the device takes to read each stored balance. */
const readingMs = { kucoin: 1, binance: 20 };

it('shows stored balances together, keeps them while exchanges fail, and asks again after a refresh', async () => {
  startApp();
  await settle();
  // Each stored balance equals its reading time in milliseconds, so the largest one, 20 for
  // Binance, arrives last. Other names, such as that of OKX, have nothing stored.
  vi.spyOn(LocalStorage, 'getItemPromise').mockImplementation(async (name) => {
    const delay = Object.entries(readingMs).find(([exchange]) => name.endsWith(exchange))?.[1];
    if (!delay) return null;
    await new Promise((resolve) => setTimeout(resolve, delay));
    return JSON.stringify(balanceOf(delay));
  });
  // One emission answers all waiting requests together.
  const exchangesAnswer = new Subject<void>();
  // Exchanges without a number here fail with "offline".
  const answers: Record<string, number | undefined> = { okex: 5 };
  mockKeyApis(({ exchange }) => {
    const answer = () => {
      const balance = answers[exchange];
      if (balance === undefined) throw 'offline';
      return balanceOf(balance);
    };
    return { fetchFullBalanceObservable: () => exchangesAnswer.pipe(take(1), map(answer)) };
  });
  const keyInfos = ['kucoin', 'binance', 'okex'].map((exchange) => keyOf(exchange));
  dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: 'u', keyInfos });

  // Collects a summary only when it differs from the one before, so `lists[1]` is the first change
  // after the initial render. A list with just one of the two stored balances would appear there
  // and fail the test.
  const lists: string[] = [];
  const { rerender } = renderHook(
    (stamp) => {
      const summary = summaryOf(useKeyBalances(stamp));
      if (lists.at(-1) !== summary) lists.push(summary);
    },
    { wrapper: InApp, initialProps: 0 },
  );
  // Screens keep the order of the first list that has balances, so it must have all of them.
  await waitFor(() => expect(lists[1]).toBe('binance 20 loading,kucoin 1 loading,okex 0 loading'));
  // A subject drops what it emits without subscribers, so a request must be waiting first.
  await waitFor(() => expect(exchangesAnswer.observed).toBe(true));
  act(() => exchangesAnswer.next());
  // Failed keys keep their stored totals, and OKX moves from 0 to 5, between 20 and 1.
  expect(lists.at(-1)).toBe('binance 20 failed,okex 5,kucoin 1 failed');

  answers.kucoin = 9;
  answers.okex = undefined;
  rerender(1);
  // The new stamp sets failed keys back to loading, while OKX keeps its answer without a mark.
  expect(lists.at(-1)).toBe('binance 20 loading,okex 5,kucoin 1 loading');
  await waitFor(() => expect(exchangesAnswer.observed).toBe(true));
  act(() => exchangesAnswer.next());
  // OKX fails this time, but its 5 from the first round stays and is not marked as failed.
  expect(lists.at(-1)).toBe('binance 20 failed,kucoin 9,okex 5');
});

it('does not fetch balances again when a refreshed list of keys has not changed', async () => {
  startApp();
  await settle();
  const fetchFullBalanceObservable = vi.fn(() => of(balanceOf(5)));
  mockKeyApis(() => ({ fetchFullBalanceObservable }));
  // Builds a new array at each call, so the second dispatch brings equal contents in a new object.
  const receiveKeys = () =>
    dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: 'u', keyInfos: [keyOf('okex')] });
  receiveKeys();
  renderHook(() => useKeyBalances(0), { wrapper: InApp });
  await waitFor(() => expect(fetchFullBalanceObservable).toHaveBeenCalledOnce());
  act(receiveKeys);
  // Leaves time for a second request, which the count below would reveal.
  await settle();
  expect(fetchFullBalanceObservable).toHaveBeenCalledOnce();
});

it("takes yesterday's balance for an old one until the key answers today", async () => {
  startApp();
  await settle();
  // Six seconds before midnight, local time; months count from 0, so 4 is May.
  vi.useFakeTimers({ now: new Date(2024, 4, 1, 23, 59, 54) });
  // The first request is answered at once, the second after 4 seconds, and later ones never.
  const answers = [of(balanceOf(5)), timer(4000).pipe(map(() => balanceOf(6)))];
  mockKeyApis(() => ({ fetchFullBalanceObservable: () => answers.shift() ?? NEVER }));
  dispatch('TYPE_KEY_INFO_LIST_UPDATE', { userId: 'u', keyInfos: [keyOf('okex')] });
  const { result } = renderHook(() => useKeyBalances(0), { wrapper: InApp });
  const readAfter = async (seconds: number) => {
    await act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
    return result.current.map((key) => [key.total, isBalanceOld(key)]);
  };
  // It is 00:00:04, and the balance of 5 does not count as old yet.
  expect(await readAfter(10)).toEqual([[5, false]]);
  // At 00:00:06 the second answer is still under way, so the 5 stays but is now marked as old.
  expect(await readAfter(2)).toEqual([[5, true]]);
  // By 00:00:09 the new balance of 6 has arrived and clears the mark.
  expect(await readAfter(3)).toEqual([[6, false]]);
});
