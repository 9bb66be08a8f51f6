/*
 * Runs the two ways of waiting for a transfer on fake timers, so that waits of 105 seconds take no
 * real time. The stubs stand for a service that is slow, silent or failing, and the tests check
 * when a wait ends and with what.
 */
import { isAnswerLost } from '@kestrelvane/trade_lib';
import { defer, of, Subject, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { queryOrderTransferRecordObservable, watchTransfer } from './transferWaits';

beforeEach(() => {
  vi.useFakeTimers();
});

const bot = { id: 'b', orderType: 'grid_v3' } as const;
const receipt = { transfer_id: 't' };
const done = { transfer_id: 't', status: 'success' };

// The delays are 1 to 9 seconds (45) and six times 10 seconds (60), so 15 delays separate 16
// requests. The wait fails only with the last answer, at 105,000 ms. The second request throws,
// which must use up one retry like a pending record does.
it('fetches a transfer at growing intervals, and gives up after 105 seconds', async () => {
  let requestCount = 0;
  const outcome = vi.fn();
  const queryTransferRecord = () =>
    defer(() => {
      requestCount += 1;
      return requestCount === 2
        ? throwError(() => 'lost')
        : of([{ ...done, status: 'processing' }]);
    });
  queryOrderTransferRecordObservable({ queryTransferRecord }, bot, receipt).subscribe({
    error: outcome,
  });
  await vi.advanceTimersByTimeAsync(104_999);
  expect([requestCount, outcome.mock.calls.length]).toEqual([15, 0]);
  await vi.advanceTimersByTimeAsync(1);
  expect([requestCount, outcome.mock.calls[0]?.[0]]).toEqual([
    16,
    expect.objectContaining({ message: '' }),
  ]);
});

it('receives the result by a push while the service does not answer', () => {
  const pushed = new Subject<(typeof done)[] | undefined>();
  const outcome = vi.fn();
  watchTransfer(() => new Subject(), receipt, pushed).subscribe(outcome);
  pushed.next(undefined);
  pushed.next(['success', 'error'].map((status) => ({ transfer_id: 'other', status })));
  expect(outcome).not.toHaveBeenCalled();
  pushed.next([done]);
  expect(outcome).toHaveBeenCalledWith(done);
});

// The first wait ends with its failed query, the second by its timeout, the third when its retries
// run out. Even the 429 counts as a lost answer, because it rejects the query and not the
// transfer.
it('says that the outcome is unknown when the wait for an accepted transfer fails', async () => {
  const failures: unknown[] = [];
  const observer = { error: (failure: unknown) => failures.push(failure) };
  const rejected = { code: 429, message: 'Too many requests' };
  watchTransfer(() => throwError(() => rejected), receipt).subscribe(observer);
  const pending = () => of([{ ...done, status: 'processing' }]);
  watchTransfer(pending, receipt).subscribe(observer);
  queryOrderTransferRecordObservable({ queryTransferRecord: pending }, bot, receipt).subscribe(
    observer,
  );
  await vi.advanceTimersByTimeAsync(105_000);
  expect(failures.map(isAnswerLost)).toEqual([true, true, true]);
});
