/*
 * Runs batchRelease against a scripted service on fake timers, and checks which transfers count as
 * released, how often requests are sent and when the stream completes. A test scripts the service
 * by bot id, `run` subscribes and moves the clock, and the expectations read both the emitted ids
 * and what the service logged. The sums by coin are tested on plain records without the service.
 */
import type { ReleasableProfit, TransferRecord, TransferRequest } from '@kestrelvane/trade_lib';
import { markLostAnswer, markRefusal } from '@kestrelvane/trade_lib/src/errors/refusal';
import { defer, NEVER, type Observable, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { batchRelease, releasedByCoin } from './batchRelease';

beforeEach(() => {
  // The time limit of batchRelease is a timer of 10 seconds per bot, which the tests reach without
  // waiting.
  vi.useFakeTimers();
});

const row = (
  orderId: string,
  maxAmount: string | number = 1,
  quote = 'USDT',
): ReleasableProfit => ({
  orderId,
  orderType: 'grid_v3',
  base: 'BTC',
  quote,
  maxAmount,
  symbol: `BTC/${quote}`,
  withdrawCurrency: quote,
});

/**
 * An observable is a failure; undefined means that the request succeeds.
 */
type Answer = () => Observable<never> | undefined;
const lost: Answer = () => throwError(() => markLostAnswer({ code: 'ECONNABORTED' }));
/** The service made the transfer, but its response was lost. */
const lostAfterTransfer: Answer = () => lost();
/**
 * The mark makes isRefusal accept the error, which is the condition for sending a request again.
 */
const refused: Answer = () => throwError(() => markRefusal({ code: -20002 }));
const answered: Answer = () => undefined;

/**
 * A fake service. For each bot, `faults` lists the responses to its transfer requests, and
 * `records` the status of its transfer at each query.
 */
const service = (faults: Record<string, Answer[]>, records: Record<string, string[]> = {}) => {
  // Logs each request, repeats included, whereas `transfers` holds only the transfers that were
  // made.
  const sent: string[] = [];
  const transfers = new Map<string, TransferRequest>();
  return {
    sent,
    transfers,
    transferProfit: (_type: string, id: string, request: TransferRequest) =>
      defer(() => {
        sent.push(id);
        // Each request uses up one scripted answer, and succeeds once none are left.
        const answer = faults[id]?.shift() ?? answered;
        const fault = answer();
        // Compared by identity: lostAfterTransfer fails just as `lost` does, but its transfer is
        // stored.
        if (!fault || answer === lostAfterTransfer) transfers.set(id, request);
        return fault ?? of({ transfer_id: `t-${id}` });
      }),
    queryTransferRecord: (_type: string, id: string) =>
      defer((): Observable<TransferRecord[]> => {
        const status = records[id]?.shift() ?? 'success';
        if (status === 'silent') return NEVER;
        // For a transfer that was never made, both are undefined, so the search for a lost receipt
        // finds no match.
        const { amount, coin } = transfers.get(id) ?? {};
        // The earlier record has the same coin and status, so only the amount tells the two apart
        // when a receipt was lost.
        return of([
          { transfer_id: 'earlier', status, amount: '0.5', coin },
          { transfer_id: `t-${id}`, status, amount, coin },
        ]);
      }),
  };
};

const run = async (rows: ReleasableProfit[], api: ReturnType<typeof service>, seconds: number) => {
  const outcome = { released: [] as unknown[], isOver: false };
  batchRelease(rows, api).subscribe({
    next: ({ transfer_id }) => outcome.released.push(transfer_id),
    complete: () => {
      outcome.isOver = true;
    },
  });
  await vi.advanceTimersByTimeAsync(seconds * 1000);
  return outcome;
};

it('releases each of ten bots although some transfers fail or lose their answer', async () => {
  const api = service(
    { b: [lost], d: [refused, answered], f: [refused, lost], h: [lostAfterTransfer] },
    { c: ['processing', 'processing', 'success'], e: ['error'], g: ['silent'] },
  );
  const rows = [...'abcdefghij'].map((id) => row(id));
  const { released, isOver } = await run(rows, api, 99);
  // Bots a, h, i and j finish on their first attempt, d after one repeated request, and c after
  // two queries that found it still processing. Of the rest, b and f end with a lost response and
  // no transfer, e with an error, and g stays silent.
  expect(released).toEqual(['t-a', 't-h', 't-i', 't-j', 't-d', 't-c']);
  // A release whose response was lost is not sent again, and counts if the service made the
  // transfer.
  expect(api.sent.filter((id) => id === 'b' || id === 'h')).toEqual(['b', 'h']);
  expect(api.sent.filter((id) => id === 'f')).toEqual(['f', 'f']);
  // The transfer of bot g is never confirmed, which doesn't hold up the others.
  expect(isOver).toBe(false);
  // Reaches the limit of 10 bots x 10 seconds.
  await vi.advanceTimersByTimeAsync(1000);
  // Ten first requests, plus one repeat each for d and f.
  expect(api.sent).toHaveLength(12);
});

it('completes as soon as every transfer has ended, and sends amounts cut to 8 decimals', async () => {
  const api = service({});
  // With 0 seconds on the clock, completion can't come from the limit of 20 seconds.
  const { isOver } = await run([row('a', '12.3456789012'), row('b', 0.00000001)], api, 0);
  expect(isOver).toBe(true);
  expect([...api.transfers.values()]).toEqual([
    { type: 'profit', direction: 'out', amount: '12.3456789', coin: 'USDT' },
    { type: 'profit', direction: 'out', amount: '0.00000001', coin: 'USDT' },
  ]);
});

it('adds up the released amounts by coin, in the order of their first transfer', () => {
  const record = (amount: string, coin: string) => ({
    transfer_id: '',
    status: 'success',
    amount,
    coin,
  });
  const records = [record('1.1', 'USDT'), record('0.2', 'BTC'), record('2.2', 'USDT')];
  // Plain floating-point addition of 1.1 and 2.2 would give 3.3000000000000003.
  expect([...releasedByCoin(records)]).toEqual([
    ['USDT', 3.3],
    ['BTC', 0.2],
  ]);
});
