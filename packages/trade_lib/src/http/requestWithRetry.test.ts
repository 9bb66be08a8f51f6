/*
 * Checks the delays, counters and stop conditions of `requestWithRetry` with fake timers, so that
 * minutes of waiting pass instantly. Each test subscribes to a stream whose attempts fail, moves
 * the clock forward, and then checks the attempts, errors, log entries or `onRetry` calls.
 */
import { concat, defer, of, throwError } from 'rxjs';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import { isRefusal, markRefusal } from '../errors/refusal';
import { requestWithRetry } from './requestWithRetry';

const log = vi.fn();

beforeEach(() => {
  vi.useFakeTimers();
  log.mockClear();
  installHostServices({ log });
});

const error = { code: -7 };

describe('requestWithRetry', () => {
  it('waits longer after each failure, and ends with the last error', async () => {
    const attempt = vi.fn(() => throwError(() => error));
    const onRetry = vi.fn();
    const failed = vi.fn();
    requestWithRetry(attempt, { name: 'poll', maxRetryCount: 3, onRetry }).subscribe({
      error: failed,
    });
    // Each pair is a further wait in milliseconds and the total number of attempts after it. The
    // first retry comes after exactly 1000 ms: at 999 there is still one attempt.
    for (const [wait, attempts] of [
      [0, 1],
      [999, 1],
      [1, 2],
      [1999, 2],
      [1, 3],
      [3000, 4],
    ] as const) {
      await vi.advanceTimersByTimeAsync(wait);
      expect(attempt).toHaveBeenCalledTimes(attempts);
    }
    expect(failed).toHaveBeenCalledExactlyOnceWith(error);
    expect(onRetry.mock.calls).toEqual([1, 2, 3].map((count) => [count, '{"code":-7}']));
    // Four entries for three retries: the last failure is logged, too, before the count of 4 is
    // found to exceed the limit of 3.
    expect(log).toHaveBeenCalledTimes(4);
    expect(log).toHaveBeenLastCalledWith(
      4,
      'requestWithRetry',
      'requestWithRetry name:poll retryCount:4 maxRetryCount:3 index:3 error:{"code":-7}',
    );
  });

  it('retries without limit, finally every 10 seconds, until it is unsubscribed', async () => {
    const attempt = vi.fn(() => throwError(() => error));
    const subscription = requestWithRetry(attempt).subscribe();
    await vi.advanceTimersByTimeAsync(45_000);
    // Attempts start at 0, 1, 3, 6, 10, 15, 21, 28, 36 and 45 seconds; the next two follow at 55
    // and 65.
    expect(attempt).toHaveBeenCalledTimes(10);
    await vi.advanceTimersByTimeAsync(20_000);
    expect(attempt).toHaveBeenCalledTimes(12);
    subscription.unsubscribe();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(attempt).toHaveBeenCalledTimes(12);
  });

  it('restarts the retry count after a value, but not the index', async () => {
    const onRetry = vi.fn();
    let attempts = 0;
    const stream = requestWithRetry(
      () =>
        defer(() => {
          attempts += 1;
          const failure = throwError(() => error);
          return attempts === 3 ? concat(of('value'), failure) : failure;
        }),
      { onRetry },
    ).subscribe();
    await vi.advanceTimersByTimeAsync(3000);
    stream.unsubscribe();
    // The third attempt's value resets the count, so its failure counts as 1 again, while the
    // index goes on to 2.
    expect(onRetry.mock.calls.map(([count]) => count)).toEqual([1, 2, 1]);
    expect(log.mock.lastCall?.[2]).toContain('index:2');
  });

  it('retries an order only when the server rejected it', async () => {
    // The second error isn't marked as a refusal, so `retryIf` ends the retries there although no
    // maximum is set.
    const answers = [markRefusal({ code: -8 }), error];
    const attempt = vi.fn(() => throwError(() => answers.shift()));
    const failed = vi.fn();
    requestWithRetry(attempt, { retryIf: isRefusal }).subscribe({ error: failed });
    await vi.advanceTimersByTimeAsync(60_000);
    expect(attempt).toHaveBeenCalledTimes(2);
    expect(failed).toHaveBeenCalledExactlyOnceWith(error);
  });
});
