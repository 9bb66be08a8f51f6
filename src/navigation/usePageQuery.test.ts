/*
 * Checks the polling hook with fake timers and a mocked page visibility. The tests change the key,
 * the response or the visibility while the hook is mounted, then check what it returns or sends.
 */
import { act, renderHook } from '@testing-library/react';
import { type Observable, of, Subject, throwError } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { usePageQuery } from './usePageQuery';

/**
 * Vitest moves `vi.mock` above the imports, so the object that its factory uses must be hoisted
 * too. The hook reads the flag while rendering: a change needs a rerender.
 */
const page = vi.hoisted(() => ({ isActive: true }));
vi.mock('./usePageActive', () => ({ usePageActive: () => page.isActive }));

const POLL_MS = 1000;

/**
 * The retry limit lets a failing request give up. Without it, the retries would go on and polling
 * would never take over.
 */
const renderQuery = (request: (key: string) => Observable<string>) =>
  renderHook(
    ({ key }) =>
      usePageQuery(key, () => request(key), { name: 'test', pollMs: POLL_MS, maxRetryCount: 1 }),
    { initialProps: { key: 'one' } },
  );

beforeEach(() => {
  vi.useFakeTimers();
  page.isActive = true;
});

test('drops a late response for another key', () => {
  const responses: Record<string, Subject<string>> = { one: new Subject(), two: new Subject() };
  const { result, rerender } = renderQuery((key) => responses[key] as Subject<string>);
  act(() => responses.one?.next('of one'));
  rerender({ key: 'two' });
  expect(result.current).toBeUndefined();
  // The new key has ended the subscription to this response.
  act(() => responses.one?.next('late'));
  expect(result.current).toBeUndefined();
  act(() => responses.two?.next('of two'));
  expect(result.current).toBe('of two');
});

test('keeps the old data after a failure, and goes on polling', async () => {
  const request = vi.fn(() => of('old'));
  const { result } = renderQuery(request);
  request.mockImplementation(() => throwError(() => new Error('offline')));
  await act(() => vi.advanceTimersByTimeAsync(10 * POLL_MS));
  expect(result.current).toBe('old');
  request.mockImplementation(() => of('new'));
  await act(() => vi.advanceTimersByTimeAsync(3 * POLL_MS));
  expect(result.current).toBe('new');
});

test('sends nothing while the page is hidden, and again when it returns', async () => {
  const request = vi.fn(() => of('data'));
  const { result, rerender } = renderQuery(request);
  page.isActive = false;
  rerender({ key: 'one' });
  // Forgets the request of the first render, so that only later ones count.
  request.mockClear();
  await act(() => vi.advanceTimersByTimeAsync(10 * POLL_MS));
  expect(request).not.toHaveBeenCalled();
  expect(result.current).toBe('data');
  page.isActive = true;
  rerender({ key: 'one' });
  // No timer has advanced since the return: the request goes out at once.
  expect(request).toHaveBeenCalledOnce();
});
