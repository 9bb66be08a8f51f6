/*
 * Runs `usePlacedOrders` with fake timers, mocked keys and a mocked order request, while pushes go
 * through the real account socket object. The tests cover the merging of polls and pushes, the
 * filter by exchange and pair, and what stays after a failure or a change of pair. The last one
 * checks the chart lines that `useLimitLines` makes of the orders.
 */
import type { ExchangeOrder } from '@kestrelvane/trade_lib';
import { BaseProvider, coloursOf, DateFormatter } from '@kestrelvane/ui_base';
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { processColor } from 'react-native';
import { catchError, defer, of, Subject, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { lightTheme } from '../../../packages/quilmo_trade_ui/src/__fixtures__/renderInTheme';
import { WebsocketProvider } from '../../account/WebsocketProvider';
import { useLimitLines } from './useLimitLines';
import { usePlacedOrders } from './usePlacedOrders';

/**
 * Two keys share an exchange, to show that their orders are joined in the order of the keys.
 */
const keys = [
  { key_id: 'a', exchange: 'quilmo.v2' },
  { key_id: 'b', exchange: 'quilmo.v2' },
  { key_id: 'c', exchange: 'binance' },
];
const queryCustomOrderPage = vi.fn();
/**
 * Hoisted like the `vi.mock` calls, so that the mock can read it. A test changes `isActive` to
 * leave the screen and return.
 */
const page = vi.hoisted(() => ({ isActive: true }));

vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => page.isActive }));
// Returns the same array each time. A new one would make the hook subscribe and poll again after
// every render.
vi.mock('../../store/keyInfoSlice', () => ({ useKeyInfoList: () => ({ keyInfos: keys }) }));
vi.mock('../../markets/loadDataProviders', () => ({
  loadDataProviders: async () => ({
    getExchangeDataProviderByKeyInfo: ({ key_id }: { key_id: string }) => ({
      api: {
        // Without `mustSucceed`, a failure becomes an empty list, which would wipe the key's known
        // orders. `defer` turns an error thrown by the mock into a failure of the observable.
        queryCustomOrderPage: ({ mustSucceed }: { mustSucceed?: boolean }) =>
          defer(() => queryCustomOrderPage(key_id)).pipe(
            catchError((failure) => (mustSucceed ? throwError(() => failure) : of([]))),
          ),
      },
    }),
  }),
}));

/** A manual order as the account socket pushes it: without the name of its exchange. */
const orderOf = (id: string, state = 'submitted') =>
  ({
    id,
    state,
    base: 'BTC',
    quote: 'USDT',
    exchangeCustomOrder: { side: 'buy', price: 100 },
  }) as ExchangeOrder;

const show = (exchange = 'quilmo.v2') =>
  renderHook(({ base }) => usePlacedOrders(exchange, base, 'USDT', true), {
    initialProps: { base: 'BTC' },
  });
const idsOf = (orders?: { id: string }[]) => orders?.map(({ id }) => id).join(' ');
const push = (order: ExchangeOrder) =>
  act(() => WebsocketProvider.accountWebSocket.emitData('quilmo_order', order));

beforeEach(() => {
  vi.useFakeTimers();
  queryCustomOrderPage.mockImplementation((key) => of([orderOf(`${key}1`), orderOf(`${key}2`)]));
});

it('shows the orders of all keys of the exchange, and applies pushed changes', async () => {
  const { result } = show();
  // The first poll starts after 0 ms, but the providers load asynchronously; the async variant
  // lets their promise resolve as well.
  await act(() => vi.advanceTimersByTimeAsync(1));
  expect(idsOf(result.current)).toBe('a1 a2 b1 b2');
  // A push doesn't name its key, so the new order goes to the front of the first key's list,
  // before a1.
  push(orderOf('new'));
  expect(idsOf(result.current)).toBe('new a1 a2 b1 b2');
  push(orderOf('a2', 'filled'));
  expect(idsOf(result.current)).toBe('new a1 b1 b2');
  // A state other than submitted or filled changes nothing; such an order stays until the next
  // poll.
  push(orderOf('b1', 'canceled'));
  expect(idsOf(result.current)).toBe('new a1 b1 b2');
  push(orderOf('new', 'filled'));
  expect(idsOf(result.current)).toBe('a1 b1 b2');
});

it('ignores pushed orders of another exchange, and of other pairs', async () => {
  const { result } = show('binance');
  await act(() => vi.advanceTimersByTimeAsync(1));
  // Without an exchange, the order counts as one of quilmo.v2, so it must not show up on binance.
  push(orderOf('new'));
  expect(idsOf(result.current)).toBe('c1 c2');
  // The last case swaps base and quote, which is a different pair although the coins are the same.
  for (const other of [{ base: 'ETH' }, { quote: 'USDC' }, { quote: 'BTC', base: 'USDT' }]) {
    push({ ...orderOf('new'), exchange: 'binance', ...other });
  }
  expect(idsOf(result.current)).toBe('c1 c2');
});

it('keeps the orders of a key whose request fails, but shows none of another pair', async () => {
  const { result, rerender } = show();
  await act(() => vi.advanceTimersByTimeAsync(1));
  // From now on key a fails on every attempt, retries included, while key b answers with a
  // different order.
  queryCustomOrderPage.mockImplementation((key) => {
    if (key === 'a') throw new Error('down');
    return of([orderOf('b3')]);
  });
  // Passes the second poll at 30 seconds and leaves time for the retries of key a.
  await act(() => vi.advanceTimersByTimeAsync(40_000));
  expect(idsOf(result.current)).toBe('a1 a2 b3');
  // The orders also stay when the user returns from another screen.
  for (const isActive of [false, true]) {
    page.isActive = isActive;
    rerender({ base: 'BTC' });
  }
  // The return to the screen starts a new poll at once, in which key a fails again.
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(idsOf(result.current)).toBe('a1 a2 b3');

  // These requests never answer, so the new pair stays without a response and must give undefined,
  // not the orders of BTC.
  queryCustomOrderPage.mockImplementation(() => new Subject());
  rerender({ base: 'ETH' });
  expect(result.current).toBeUndefined();
});

it('names and colours the line of each order in the chart after its side', async () => {
  const sale = { ...orderOf('a2'), exchangeCustomOrder: { side: 'sell', price: 120.5 } };
  queryCustomOrderPage.mockImplementation(() => of([orderOf('a1'), sale]));
  // There are no messages, so the labels contain the message ids.
  const locale = { locale: 'en', messages: {} };
  const { result } = renderHook(() => useLimitLines('binance', 'BTC', 'USDT', true), {
    wrapper: ({ children }: PropsWithChildren) => (
      <BaseProvider locale={locale} theme={lightTheme} dateFormatter={new DateFormatter()}>
        {children}
      </BaseProvider>
    ),
  });
  await act(() => vi.advanceTimersByTimeAsync(1));
  const { rise, fall } = coloursOf(lightTheme);
  expect(result.current).toEqual([
    { label: '100.00 order_circle_buy', price: 100, color: processColor(rise) },
    { label: '120.50 order_circle_sell', price: 120.5, color: processColor(fall) },
  ]);
});
