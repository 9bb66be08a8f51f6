/*
 * Tests the paged list with requests that the test answers by hand, so it can act while one is
 * still open. The first two tests cover the order of pages and changes of key; the last two let
 * requests fail and move fake timers past the retries.
 */
import { act, renderHook } from '@testing-library/react';
import { type Observable, Subject, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { type LoadedPage, usePages } from './usePages';

type Page = LoadedPage<string, number>;

/** Renders a list whose requests stay open until the test responds. */
function renderList() {
  const requests: { cursor: number | undefined; response: Subject<Page> }[] = [];
  const load = vi.fn((cursor: number | undefined): Observable<Page> => {
    const response = new Subject<Page>();
    requests.push({ cursor, response });
    return response;
  });
  // With an empty key there is no `load`, which stands for a list that may not send anything.
  const view = renderHook(({ key }) => usePages(key, key ? load : undefined, { name: 'test' }), {
    initialProps: { key: 'one' },
  });
  // Answers the newest request. The subject never completes; the hook itself ends the subscription
  // after one value.
  const respond = (page: string, next?: number) =>
    act(() => requests.at(-1)?.response.next({ page, next }));
  return { ...view, load, requests, respond };
}

test('loads page after page, one at a time, and stops at the end', () => {
  const { result, requests, respond } = renderList();
  expect(result.current).toMatchObject({ pages: undefined, isLoading: true });
  // Ignored: without a first page there is no cursor to continue from.
  act(() => result.current.loadMore());
  respond('a', 1);
  // The first call requests cursor 1 and the second is dropped, because that request is still
  // open.
  act(() => {
    result.current.loadMore();
    result.current.loadMore();
  });
  expect(result.current).toMatchObject({ pages: ['a'], isLoading: true });
  act(() => {
    // This response closes the subscription, so only the cursor can stop the outdated call: its
    // `next` is 1, the same as the cursor requested last.
    requests.at(-1)?.response.next({ page: 'b', next: 2 });
    // The list still has the function of the last render, in which page "b" is missing.
    result.current.loadMore();
  });
  act(() => result.current.loadMore());
  respond('c');
  act(() => result.current.loadMore());
  expect(result.current).toMatchObject({
    pages: ['a', 'b', 'c'],
    hasMore: false,
    isLoading: false,
  });
  expect(requests.map(({ cursor }) => cursor)).toEqual([undefined, 1, 2]);
});

test('keeps the pages while the list is loaded again, and drops responses for another key', () => {
  const { result, rerender, requests, respond } = renderList();
  respond('a');
  act(() => result.current.reload());
  expect(result.current).toMatchObject({ pages: ['a'], isLoading: false });
  rerender({ key: 'two' });
  expect(result.current).toMatchObject({ pages: undefined, isLoading: true });
  // Answers the reload of key "one", which was cancelled when the key changed.
  act(() => requests[1]?.response.next({ page: 'late' }));
  expect(result.current.pages).toBeUndefined();
  rerender({ key: '' });
  expect(result.current).toMatchObject({ pages: undefined, isLoading: false });
});

test('a failed refresh keeps all pages and sends nothing more', async () => {
  vi.useFakeTimers();
  const { result, load, respond } = renderList();
  respond('a', 1);
  act(() => result.current.loadMore());
  respond('b', 2);
  load.mockImplementation(() => throwError(() => new Error('offline')));
  const onRefreshed = vi.fn();
  act(() => result.current.refresh(onRefreshed));
  expect(result.current.isRefreshing).toBe(true);
  // Must be long enough for all retries of a refresh to run out, as `onRefreshed` hears of the
  // failure only then.
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(onRefreshed.mock.calls).toEqual([[false]]);
  expect(result.current).toMatchObject({ pages: ['a', 'b'], hasMore: true, isRefreshing: false });
  // The list still has pages to show, so no reload follows the failure and the count stands still.
  const count = load.mock.calls.length;
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  expect(load).toHaveBeenCalledTimes(count);
});

test('after a failed refresh of a list that never loaded, the first page is requested again', async () => {
  vi.useFakeTimers();
  const { result, load } = renderList();
  load.mockImplementation(() => throwError(() => new Error('offline')));
  // Cancels the first request, which is still open. Once this refresh has given up, the hook sends
  // a reload that is retried without limit, so `load` is called again and the spinner stays.
  act(() => result.current.refresh());
  await act(() => vi.advanceTimersByTimeAsync(60_000));
  const count = load.mock.calls.length;
  await act(() => vi.advanceTimersByTimeAsync(20_000));
  expect(load.mock.calls.length).toBeGreaterThan(count);
  expect(result.current.isLoading).toBe(true);
});
