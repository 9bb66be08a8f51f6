/*
 * Tests the guards against repeated presses: `useOneAtATime` becomes free when its request ends,
 * while `useOnce` stays used up. Subjects act as requests, so the test decides when each one ends.
 */
import { renderHook } from '@testing-library/react';
import { Subject, throwError } from 'rxjs';
import { expect, test, vi } from 'vitest';
import { useOnce } from './useOnce';
import { useOneAtATime } from './useOneAtATime';

test('sends one request for two presses in one tick, and another after a failure or a cancellation', () => {
  const guard = renderHook(() => useOneAtATime()).result.current;
  const sent: Subject<string>[] = [];
  const received: string[] = [];
  const press = () =>
    guard(() => {
      const request = new Subject<string>();
      sent.push(request);
      return request;
    }).subscribe({ next: (value) => received.push(value), error: () => received.push('failed') });

  press();
  const second = press();
  // The second press got `EMPTY`, which completes at once, and its factory didn't run.
  expect(second.closed).toBe(true);
  sent[0]?.error(new Error('offline'));
  press().unsubscribe();
  press();
  // Index 2 belongs to the fourth press: the first failed, the second wasn't sent and the third
  // was cancelled.
  sent[2]?.next('done');
  sent[2]?.complete();
  expect(sent).toHaveLength(3);
  expect(received).toEqual(['failed', 'done']);
});

test('is free again after a request that throws before it is sent', () => {
  const guard = renderHook(() => useOneAtATime()).result.current;
  const onError = vi.fn();
  const invalid = () => {
    throw new Error('invalid');
  };
  // The throw comes after the guard is taken, so `finalize` has to free it.
  guard(invalid).subscribe({ error: onError });
  guard(() => throwError(() => 'sent')).subscribe({ error: onError });
  expect(onError).toHaveBeenLastCalledWith('sent');
});

test('runs an action once, with the arguments of the first press', () => {
  const action = vi.fn();
  const { result } = renderHook(() => useOnce(action));
  result.current(1);
  result.current(2);
  expect(action.mock.calls).toEqual([[1]]);
});
