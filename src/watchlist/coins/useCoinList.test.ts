/*
 * Runs the data hooks of the market page against a fake service and checks what they keep when
 * answers are damaged, missing or late. The tests about lateness use fake timers and watch
 * areCoinsOld, which is shared by the whole module and not tied to one hook.
 */
import { act, renderHook, waitFor } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { startApp } from '../../start/__fixtures__/phone';
import { useCoinCapData, useCoinCapTotal } from './coinCapData';
import { areCoinsOld } from './useCoinList';

// The hooks send requests only while their page is active, and there is no navigation here to tell
// them so.
vi.mock('../../navigation/usePageActive', () => ({ usePageActive: () => true }));

it('leaves out a damaged coin, and knows nevertheless that there are more', async () => {
  // With the null in front, the answer has 30 entries, exactly one page. hasMore is judged by
  // these 30 and not by the 29 coins that remain after filtering.
  const coins = Array.from({ length: 29 }, (_, index) => ({ symbol: `C${index}`, name: 'Coin' }));
  startApp((path) => (path.endsWith('_list') ? { code: 0, data: [null, ...coins] } : {}));
  const list = renderHook(() => useCoinCapData(0));
  await waitFor(() => expect(list.result.current.coinCapItems).toEqual(coins));
  expect(list.result.current.hasMore).toBe(true);
  list.unmount();

  // Now the coins can come only from the cache. It holds the unfiltered answer: 30 entries pass
  // the check for a full page, while 29 would have been treated as too short and given an empty
  // list.
  startApp();
  const restartedList = renderHook(() => useCoinCapData(0));
  await waitFor(() => expect(restartedList.result.current.coinCapItems).toEqual(coins));
});

it('keeps the last value of the market when the service answers without one', async () => {
  const total = { cap_total: 5 };
  let data: object | null = total;
  startApp(() => ({ code: 0, data }));
  const { result, rerender } = renderHook(useCoinCapTotal, { initialProps: 0 });
  await waitFor(() => expect(result.current).toEqual(total));
  data = {};
  rerender(1);
  // Gives the second answer time to arrive. Waiting for the expected value would succeed at once,
  // as it is already there.
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(result.current).toEqual(total);
});

const fail = () => Promise.reject(new Error('no connection'));
const timeOut = () => new Promise((_, reject) => setTimeout(reject, 10_000));

it.each([
  ['fails', fail],
  ['hangs', timeOut],
])('marks coins as old while their service %s, but not after one request', async (_, fault) => {
  vi.useFakeTimers();
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  let isDown = true;
  // An empty list is still an answer: only undefined marks the coins as old.
  startApp(() => (isDown ? fault() : { code: 0, data: [] }));
  renderHook(() => useCoinCapData(0));
  // Stops just short of the 6 seconds allowed for a first answer; the next step completes them.
  await pass(5.9);
  expect(areCoinsOld.value).toBe(false);
  await pass(0.1);
  expect(areCoinsOld.value).toBe(true);
  await pass(60);
  expect(areCoinsOld.value).toBe(true);
  isDown = false;
  await pass(10);
  expect(areCoinsOld.value).toBe(false);

  // The next request is the only one that gets no answer.
  isDown = true;
  await pass(10);
  isDown = false;
  const onChange = vi.fn();
  // A BehaviorSubject hands over its current value on subscribing, so a mark set during the outage
  // would be caught too.
  const subscription = areCoinsOld.subscribe(onChange);
  await pass(20);
  expect(onChange).not.toHaveBeenCalledWith(true);
  subscription.unsubscribe();
});

it('marks coins as old although the user refreshes the list every few seconds', async () => {
  vi.useFakeTimers();
  const pass = (seconds: number) => act(() => vi.advanceTimersByTimeAsync(seconds * 1000));
  let isDown = true;
  startApp(() => (isDown ? timeOut() : { code: 0, data: [] }));
  const { rerender } = renderHook(useCoinCapData, { initialProps: 0 });
  // The refresh comes after 4 seconds, and 4 + 1.9 = 5.9 is still within the limit. The mark at
  // 6.1 seconds shows that the wait counts from the first unanswered request; counted from the
  // refresh, it would come only after 10.
  await pass(4);
  rerender(1);
  await pass(1.9);
  expect(areCoinsOld.value).toBe(false);
  await pass(0.2);
  expect(areCoinsOld.value).toBe(true);
  isDown = false;
  // Another refresh asks at once, so the mark goes without waiting for the next poll.
  rerender(2);
  await pass(0.1);
  expect(areCoinsOld.value).toBe(false);
});
