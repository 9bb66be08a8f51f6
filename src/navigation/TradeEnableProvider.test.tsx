/*
 * Checks how `TradeEnableProvider` decides from a stored and a fetched file, with build number 5
 * on iOS. Each test passes both files to `start`, which writes the first to the storage and
 * replaces the network call by an observable. A `Subject` lets a test choose when the answer
 * arrives.
 */
import { act, render, waitFor } from '@testing-library/react';
import { firstValueFrom, type Observable, of, Subject, throwError } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';

// Set before the dynamic imports below. Static imports would be evaluated ahead of this line.
globalThis.kestrelvaneHost = { os: 'ios', pkg: 'app', version: 5 };
const { ObservableUtils } = await import('@kestrelvane/trade_lib');
const { LocalStorage } = await import('../device/LocalStorage');
const { TradeEnableProvider, useTradeEnable } = await import('./TradeEnableProvider');

const KEY = 'main_tab_version';
const Page = () => String(useTradeEnable());

const start = (stored: unknown, fetched: Observable<unknown>) => {
  LocalStorage.setObject(KEY, stored);
  const get = vi.spyOn(ObservableUtils, 'get').mockReturnValue(fetched);
  const { container } = render(
    <TradeEnableProvider>
      <Page />
    </TradeEnableProvider>,
  );
  return { container, get };
};

afterEach(() => {
  vi.restoreAllMocks();
});

// The entry is converted with `Number`, so '6' passes as 6 >= 5, while 'x' and a missing entry
// become NaN, which fails every comparison. The empty answer is skipped, and the end of the stream
// decides.
it.each([
  ['an entry equal to the build number', { app: 5 }, 'true'],
  ['a lower entry', { app: 4 }, 'false'],
  ['an entry that is a text', { app: '6' }, 'true'],
  ['an entry that is no number', { app: 'x' }, 'false'],
  ['no entry for this app', { other: 9 }, 'false'],
  ['an empty answer', undefined, 'false'],
])('with %s trading is shown: %s', async (_, versions, shown) => {
  const { container } = start(undefined, of(versions));
  await waitFor(() => expect(container.textContent).toBe(shown));
});

it('decides by the stored file at once, and never hides trading while the app runs', async () => {
  const hiding = new Subject();
  const { container } = start({ app: 5 }, hiding);
  await waitFor(() => expect(container.textContent).toBe('true'));
  // 4 is below build 5, but trading that is already shown stays.
  act(() => hiding.next({ app: 4 }));
  expect(container.textContent).toBe('true');
  // The lower number is stored all the same, so it counts at the next start.
  expect(await firstValueFrom(LocalStorage.getObject(KEY))).toEqual({ app: 4 });

  const showing = new Subject();
  const next = start({ app: 4 }, showing).container;
  await waitFor(() => expect(next.textContent).toBe('false'));
  act(() => showing.next({ app: 5 }));
  expect(next.textContent).toBe('true');
});

it('draws nothing until three attempts have failed, then the app without trading', async () => {
  vi.useFakeTimers();
  const { container, get } = start(
    undefined,
    throwError(() => 'offline'),
  );
  // The third attempt fails between 2900 and 3100 ms. That is before the limit of 5000 ms, so the
  // error decides here and not the timer.
  await act(() => vi.advanceTimersByTimeAsync(2900));
  expect(container.textContent).toBe('');
  await act(() => vi.advanceTimersByTimeAsync(200));
  expect(container.textContent).toBe('false');
  expect(get).toHaveBeenCalledTimes(3);
});

it('waits 5 seconds for a slow answer, which can still show trading later', async () => {
  vi.useFakeTimers();
  const slow = new Subject();
  const { container } = start(undefined, slow);
  await act(() => vi.advanceTimersByTimeAsync(4900));
  expect(container.textContent).toBe('');
  await act(() => vi.advanceTimersByTimeAsync(200));
  expect(container.textContent).toBe('false');
  // The time limit doesn't end the subscription, so a late answer can still turn false into true.
  act(() => slow.next({ app: 5 }));
  expect(container.textContent).toBe('true');
});
