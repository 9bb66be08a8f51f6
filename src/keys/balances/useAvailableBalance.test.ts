/*
 * Checks the balance of an order form from the key's API through the shared poll to the hook, and
 * the notice about old balances. The mocked API reads `holdings` at each request, so a test
 * changes a balance by changing the map. A key without an entry stands for an exchange that does
 * not answer. Most tests use a key id of their own, because polls and stored balances are kept by
 * key id.
 */
import { EventEmitterKey } from '@kestrelvane/quilmo_trade_ui';
import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, renderHook, waitFor } from '@testing-library/react';
import { DeviceEventEmitter } from 'react-native';
import { NEVER, of } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { InApp } from '../../start/__fixtures__/InApp';
import { startApp } from '../../start/__fixtures__/phone';
import { selectionOf } from '../../trade/__fixtures__/selection';
import { mockKeyApis } from '../__fixtures__/keyApis';
import { useCancelOrders } from '../orders/useCancelOrders';
import { useAvailableBalance } from './useAvailableBalance';
import { useBalanceNotice } from './useBalanceNotice';

/**
 * Hoisted because the mock below is set up before the rest of this module runs. A change only
 * reaches the hooks at their next render.
 */
const page = vi.hoisted(() => ({ isActive: true }));
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => page.isActive }));

/** The USDT balance of each exchange key, by key id. Requests for other keys get no answer. */
const holdings = new Map<string, number>();

beforeEach(() => {
  startApp();
  page.isActive = true;
  holdings.clear();
  mockKeyApis(({ key_id }) => ({
    fetchFullBalanceObservable: () => {
      const usdt = holdings.get(key_id);
      if (usdt === undefined) return NEVER;
      const rowOf = (available: number) => ({ currency: 'USDT', available, balance: usdt });
      // The futures amount is half the spot amount, so a mix-up of the two markets shows: 30 on
      // spot is 15 on futures.
      return of({ trade: [rowOf(usdt)], swap: [rowOf(usdt / 2)] });
    },
    fetchFutureSymbolBalance: (pair: string) => {
      // The amount depends on the pair, so a poll shared between two pairs would show the wrong
      // one.
      const available = pair === 'ETH/USDT' ? 7 : 40;
      return of([{ currency: 'USDT.SWAP', currencyAlias: 'USDT', available, balance: 50 }]);
    },
  }));
});

/** A selection of a pair on KuCoin with this key. */
const selectKey = (keyId: string, pair = 'BTC/USDT') => {
  const selection = selectionOf('kucoin', pair);
  return { ...selection, keyInfo: { ...selection.keyInfo, key_id: keyId } };
};

it('shows the balance of the selected key, not of another one of the same exchange', async () => {
  holdings.set('first', 10).set('second', 20);
  const { result, rerender } = renderHook((keyId) => useAvailableBalance(selectKey(keyId)), {
    initialProps: 'first',
  });
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(10));
  rerender('second');
  // Checked without waiting: the first key's 10 must be gone in the very render that selects the
  // second key.
  expect(result.current?.quoteAvailable).not.toBe(10);
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(20));
});

it('shows the balance for the selected pair of a Bitget key, which has one for each pair', async () => {
  const { result, rerender } = renderHook(
    (pair) => useAvailableBalance(selectionOf('bitget', pair)),
    { initialProps: 'BTC/USDT' },
  );
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(40));
  rerender('ETH/USDT');
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(7));
});

it('shows what the market of the pair can spend, also while the exchange does not answer', async () => {
  // Mounts and unmounts both hooks in each round. After the last one unmounts, the shared poll
  // ends and forgets its latest answer.
  const checkBalances = async () => {
    const [spot, futures] = ['BTC/USDT', 'BTC.SWAP/USDT'].map((pair) =>
      renderHook(() => useAvailableBalance(selectKey('both', pair))),
    );
    await waitFor(() => expect(spot?.result.current?.quoteAvailable).toBe(30));
    await waitFor(() => expect(futures?.result.current?.quoteAvailable).toBe(15));
    spot?.unmount();
    futures?.unmount();
  };
  holdings.set('both', 30);
  await checkBalances();
  // Requests stay unanswered from here on, so the second round can only get 30 and 15 from the
  // stored balance.
  holdings.clear();
  await checkBalances();
});

/**
 * Cancels one order through an API that succeeds at once.
 */
const cancelAnOrder = () => {
  const { result } = renderHook(useCancelOrders, { wrapper: InApp });
  const api = { cancelOrderObservable: ({ id }: ExchangeOrder) => of(id) };
  act(() => result.current(api as unknown as TradeAPIImpl, [{ id: 'order' } as ExchangeOrder]));
};

// The case's name is also its key id, so the second case starts without the first one's balance.
it.each([
  ['created', () => DeviceEventEmitter.emit(EventEmitterKey.tradeOrderOperation)],
  ['cancelled', cancelAnOrder],
])('fetches the balance again as soon as an order was %s', async (event, change) => {
  holdings.set(event, 30);
  const { result } = renderHook(() => useAvailableBalance(selectKey(event)));
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(30));
  // Set before the signal, because the signal restarts the poll at once and the new request must
  // find 5.
  holdings.set(event, 5);
  change();
  // The new balance must arrive within 4 seconds. Without a signal, it would only come with the next
  // poll, after 5 seconds.
  await waitFor(() => expect(result.current?.quoteAvailable).toBe(5), { timeout: 4000 });
});

it('says that the balance is old when a request has had no answer for 10 seconds', () => {
  vi.useFakeTimers();
  const { result, rerender } = renderHook(() => useBalanceNotice(selectKey('silent')), {
    wrapper: InApp,
  });
  // Moves the clock on from where the last call left it, so two calls in a row add up: 9.9 and 0.2
  // seconds make 10.1.
  const isOldAfter = (seconds: number) => {
    act(() => vi.advanceTimersByTime(seconds * 1000));
    return result.current !== undefined;
  };
  // The mocked page state is a plain value, so the hook only notices it when rendered again.
  const showPage = (isActive: boolean) => {
    page.isActive = isActive;
    rerender();
  };
  expect([isOldAfter(9.9), isOldAfter(0.2)]).toEqual([false, true]);
  showPage(false);
  // A minute in the background must not count: the hook drops its subscription there and starts
  // from 0 when the page returns.
  isOldAfter(60);
  showPage(true);
  expect([isOldAfter(9.9), isOldAfter(0.2)]).toEqual([false, true]);

  // Leaving the page ends the poll with its unanswered request, so returning sends a new one that
  // finds the balance of 30.
  showPage(false);
  holdings.set('silent', 30);
  showPage(true);
  // Each answer, one every 5 seconds, restarts the wait before it can run out.
  expect(isOldAfter(60)).toBe(false);
  holdings.clear();
  // The next request is sent up to 5 seconds later.
  expect([isOldAfter(9.9), isOldAfter(5.2)]).toEqual([false, true]);
});

// The poll returns each row under both names. "USDT" matches the copy with the alias and
// "USDT.SWAP" the original row, while `usdtAvailable` needs the alias for all three pairs.
it.each(['BTC.SWAP/USDT', 'BTC/USDT', 'BTC/USDT.SWAP'])(
  'finds the balance for %s of a Bitget key, whose coins have names like "USDT.SWAP"',
  async (pair) => {
    const selection = selectionOf('bitget', pair);
    const { result } = renderHook(() => useAvailableBalance(selection));
    await waitFor(() =>
      expect(result.current).toMatchObject({ quoteAvailable: 40, usdtAvailable: 40 }),
    );
  },
);
