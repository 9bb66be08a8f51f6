/*
 * Tests how pages of finished orders are joined into one list, and when the next page is
 * requested. The first tests call `addPage` directly with small pages. The others run the whole
 * hook against a replaced trade API, where a `Subject` lets a test decide when a response arrives
 * and `of` answers at once. Recorded cursors show which pages were requested: undefined stands for
 * the first page, and an order id for the page after that order.
 */
import type { ClosedOrderPage, ExchangeOrder } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { type Observable, of, Subject, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { ExchangeDataProvider } from '../markets/ExchangeDataProvider';
import { keyOf } from '../trade/__fixtures__/selection';
import { addPage, useManualOrderData } from './useManualOrderData';

/**
 * Holds just the two fields that `addPage` reads: the id to find duplicates and the timestamp to
 * sort.
 */
const order = (id: string, timestamp: number) => ({ id, timestamp }) as ExchangeOrder;
/**
 * The last order given counts as the oldest, so orders must be passed from new to old. Without
 * orders, `oldestId` is undefined, which ends the list.
 */
const page = (...orders: ExchangeOrder[]) => ({
  orders,
  oldestId: orders.at(-1)?.id,
});
/**
 * Joins the ids in list order, so that 'abc' checks order and duplicates at once.
 */
const listed = (pages: ReturnType<typeof addPage>) => pages.orders.map(({ id }) => id).join('');

test('lists each order once, and starts a new list after a refresh', () => {
  const query = { stamp: 0 };
  // The orders arrive as b, a on purpose: sorting by timestamp puts a (5) before b (4), while the
  // cursor still comes from `oldestId`.
  const first = addPage(undefined, query, {
    orders: [order('b', 4), order('a', 5)],
    oldestId: 'b',
  });
  expect(first).toMatchObject({ next: 'b' });
  // The page repeats b, which is left out, and adds c.
  const second = addPage(first, { ...query, cursor: 'b' }, page(order('b', 4), order('c', 3)));
  expect(listed(second)).toBe('abc');
  // At the end of the list, some exchanges repeat the last order instead of sending an empty page.
  const last = addPage(second, { ...query, cursor: 'c' }, page(order('c', 3)));
  expect(last.next).toBeUndefined();
  expect(listed(last)).toBe('abc');
  expect(addPage(second, { ...query, cursor: 'c' }, page()).next).toBeUndefined();

  // Stamp 9 differs from the 0 of the former pages, so none of their orders is kept.
  expect(listed(addPage(last, { ...query, stamp: 9 }, page(order('new', 9))))).toBe('new');
});

test('puts an order that was filled while the list was hidden before the older ones', () => {
  const query = { stamp: 0 };
  // The list ends at c. The repeated first page brings a and the known b, so it overlaps the list:
  // a is added in front and c stays.
  const shown = addPage(undefined, query, page(order('b', 5), order('c', 4)));
  // The first page is fetched again when the user returns to the list.
  expect(listed(addPage(shown, query, page(order('a', 6), order('b', 5))))).toBe('abc');
});

test('asks for the next page at once after a page without manual orders', () => {
  const query = { stamp: 0 };
  // Exactly 20 orders make a full page, with timestamps falling from 100 to 81, so no further page
  // is needed yet.
  const orders = Array.from({ length: 20 }, (_, index) => order(`${index}`, 100 - index));
  const full = addPage(undefined, query, page(...orders));
  expect(full).toMatchObject({ next: '19', isNextNeeded: false });
  // A page can have no orders to list and still name an oldest id. The cursor must move on to that
  // id, or the list would stop too early.
  const stopLimitOnly = { orders: [], oldestId: 'stop-limit' };
  const empty = addPage(full, { ...query, cursor: '19' }, stopLimitOnly);
  expect(empty).toMatchObject({ next: 'stop-limit', isNextNeeded: true });
  expect(empty.orders).toHaveLength(20);
});

test('never lists orders of the former key, not even from a late response', () => {
  // One source of answers for each key id, so the test can answer the former key after the change.
  const answers = { first: new Subject<ClosedOrderPage>(), second: new Subject<ClosedOrderPage>() };
  vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderNew').mockImplementation(
    (_, keyId) =>
      ({
        api: { queryClosedOrderPage: () => answers[keyId as keyof typeof answers] },
      }) as unknown as ExchangeDataProvider,
  );
  const { result, rerender } = renderHook(
    (key_id) => useManualOrderData({ ...keyOf('kucoin'), key_id }, { base: 'BTC', quote: 'USDT' }),
    { initialProps: 'first' },
  );
  const listedIds = () => result.current.orders?.map(({ id }) => id);
  act(() => answers.first.next(page(order('a', 5))));
  expect(listedIds()).toEqual(['a']);
  rerender('second');
  // The orders must be gone in the same render as the change of key, before the second key has
  // answered.
  expect(listedIds()).toBeUndefined();
  act(() => answers.second.next(page(order('b', 4))));
  // The hook has unsubscribed from the first key by now, so order c goes nowhere.
  act(() => answers.first.next(page(order('c', 3))));
  expect(listedIds()).toEqual(['b']);
});

test('fetches further pages until the list can be scrolled, then only when asked to', () => {
  const requests: { cursor?: string; answer: Subject<ClosedOrderPage> }[] = [];
  // Records the cursor of each request and leaves the request open until `answer` is called.
  const queryClosedOrderPage = ({ orderId }: { orderId?: string }) => {
    const answer = new Subject<ClosedOrderPage>();
    requests.push({ cursor: orderId, answer });
    return answer;
  };
  vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderNew').mockReturnValue({
    api: { queryClosedOrderPage },
  } as unknown as ExchangeDataProvider);
  const keyInfo = keyOf('kucoin');
  const { result } = renderHook(() => useManualOrderData(keyInfo, { base: 'BTC', quote: 'USDT' }));
  const cursors = () => requests.map(({ cursor }) => cursor);
  const answer = (...orders: ExchangeOrder[]) =>
    act(() => requests.at(-1)?.answer.next(page(...orders)));
  const ordersFrom = (first: number, count: number) =>
    Array.from({ length: count }, (_, index) => order(`${first + index}`, 1000 - first - index));

  // Five orders are fewer than a page of 20, so the hook itself asks for the page after order 4.
  // The next 20 make 25, and it stops.
  answer(...ordersFrom(0, 5));
  expect(cursors()).toEqual([undefined, '4']);
  answer(...ordersFrom(5, 20));
  expect(cursors()).toEqual([undefined, '4']);
  // The second call asks for the same cursor, 24, and must not send another request.
  act(() => result.current.loadMore());
  act(() => result.current.loadMore());
  expect(cursors()).toEqual([undefined, '4', '24']);

  // A refresh starts again without a cursor, but the 25 old orders stay until its first page
  // arrives.
  act(() => result.current.refresh());
  expect(cursors()).toEqual([undefined, '4', '24', undefined]);
  expect(result.current.orders).toHaveLength(25);
  // One order replaces the old list and is too short to scroll, so a fifth request follows. Its
  // empty answer ends the list.
  answer(...ordersFrom(100, 1));
  expect(result.current.orders).toHaveLength(1);
  expect(result.current.hasMore).toBe(true);
  answer();
  expect(result.current.hasMore).toBe(false);
  expect(cursors()).toHaveLength(5);
});

/** Shows the orders of a pair; `rerender(false)` hides the list. */
function showList(
  queryClosedOrderPage: (query: { orderId?: string; mustSucceed?: boolean }) => Observable<unknown>,
) {
  vi.spyOn(ExchangeDataProvider, 'getExchangeDataProviderNew').mockReturnValue({
    api: { queryClosedOrderPage },
  } as unknown as ExchangeDataProvider);
  const keyInfo = keyOf('kucoin');
  return renderHook(
    (isVisible) => useManualOrderData(keyInfo, { base: 'BTC', quote: 'USDT' }, isVisible),
    { initialProps: true },
  );
}

test('repeats a failed request instead of showing an empty history', () => {
  // Lets the test skip the wait before the retry.
  vi.useFakeTimers();
  let isDown = true;
  const { result } = showList(({ mustSucceed }) => {
    if (!isDown) return of(page(order('a', 1)));
    // Without `mustSucceed`, a failed request looks like an empty list of orders.
    return mustSucceed ? throwError(() => 'down') : of(page());
  });
  expect(result.current).toMatchObject({ orders: undefined, hasMore: true });
  isDown = false;
  act(() => void vi.advanceTimersByTime(1000));
  expect(result.current.orders).toHaveLength(1);
});

test('shows an order that was filled while the completely loaded list was hidden', () => {
  let orders = [order('b', 4), order('a', 3)];
  // Without a cursor, `findIndex` gives -1 and the slice starts at 0. After the last order the
  // slice is empty, which ends the list.
  const queryClosedOrderPage = ({ orderId }: { orderId?: string }) =>
    of(page(...orders.slice(orders.findIndex(({ id }) => id === orderId) + 1)));
  const { result, rerender } = showList(queryClosedOrderPage);
  const listedIds = () => result.current.orders?.map(({ id }) => id);
  expect(listedIds()).toEqual(['b', 'a']);
  expect(result.current.hasMore).toBe(false);
  rerender(false);
  orders = [order('new', 5), ...orders];
  rerender(true);
  // The first page holds new, b and a. Two of them are known, so the end that was reached before
  // still holds.
  expect(listedIds()).toEqual(['new', 'b', 'a']);
  expect(result.current.hasMore).toBe(false);
});

test('fetches only the first page again when a long list reappears', () => {
  const orders = Array.from({ length: 50 }, (_, index) => order(`${index}`, 100 - index));
  // Serves pages of 20: 0 to 19, then 20 to 39, then 40 to 49.
  const queryClosedOrderPage = vi.fn(({ orderId }: { orderId?: string }) => {
    const start = orders.findIndex(({ id }) => id === orderId) + 1;
    return of(page(...orders.slice(start, start + 20)));
  });
  const { result, rerender } = showList(queryClosedOrderPage);
  act(() => result.current.loadMore());
  expect(result.current.orders).toHaveLength(40);
  rerender(false);
  queryClosedOrderPage.mockClear();
  rerender(true);
  expect(queryClosedOrderPage.mock.calls.map(([{ orderId }]) => orderId)).toEqual([undefined]);
  // Continues after order 39, where the list stood before it was hidden, and adds the last ten
  // orders.
  act(() => result.current.loadMore());
  expect(result.current.orders).toHaveLength(50);
});

test('fetches the next page after the first one if the list was hidden while it loaded', () => {
  const answers = new Subject<ClosedOrderPage>();
  const queryClosedOrderPage = vi.fn((_: { orderId?: string }) => answers);
  const { result, rerender } = showList(queryClosedOrderPage);
  const orders = Array.from({ length: 25 }, (_, index) => order(`${index}`, 100 - index));
  const answer = (from: number) => act(() => answers.next(page(...orders.slice(from, from + 20))));
  answer(0);
  // Requests the page after order 19, which stays unanswered when the list is hidden.
  act(() => result.current.loadMore());
  // The user leaves again before the first page has arrived.
  for (const isVisible of [false, true, false, true]) rerender(isVisible);
  queryClosedOrderPage.mockClear();
  // This page adds nothing new, but the list still continues after order 19, the cursor that was
  // lost, so the hook requests it again.
  answer(0);
  expect(queryClosedOrderPage.mock.lastCall?.[0].orderId).toBe('19');
  answer(20);
  expect(result.current.orders).toHaveLength(25);
});
