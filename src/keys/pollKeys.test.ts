/*
 * Runs pollKeys with fake requests on a fake clock and checks which state each key shows, how
 * often its request is sent and when it counts as late. startPoll folds the emitted update
 * functions into one map and returns a reader for it. createVisits subscribes anew for each visit,
 * and its visits share only the map of unanswered times. Tests break and repair a service by
 * flipping isDown between two calls of pass.
 */
import { State } from '@kestrelvane/trade_lib';
import { markRefusal } from '@kestrelvane/trade_lib/src/errors/refusal';
import { map, NEVER, type Observable, of, Subscription, throwError, timer } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { KeyInfo } from '../store/AppStoreState';
import { keyOf } from '../trade/__fixtures__/selection';
import { type KeyResults, pollKeys } from './pollKeys';

vi.mock('../markets/loadDataProviders', () => ({
  loadDataProviders: async () => ({ getExchangeDataProviderByKeyInfo: () => ({ api: {} }) }),
}));

let polls = new Subscription();

beforeEach(() => {
  vi.useFakeTimers();
  // A closed Subscription at once ends whatever is added to it, so each test needs a new one.
  polls = new Subscription();
});
// The requests of one test must not wait for those of another.
afterEach(() => polls.unsubscribe());

const POLL_MS = 10_000;

/**
 * The async variant also lets promises settle, and no request is sent before that of
 * loadDataProviders resolves. The fake clock moves Date.now() too, from which pollKeys works out
 * its pauses.
 */
const pass = (seconds: number) => vi.advanceTimersByTimeAsync(seconds * 1000);

/** Polls keys whose requests are given by key id. Returns a function that reads a key's result. */
function startPoll(requests: Record<string, () => Observable<unknown>>) {
  const keys = Object.keys(requests).map((key_id) => ({ ...keyOf('binance'), key_id }));
  let results: KeyResults<unknown> = new Map();
  const request = (_: unknown, { key_id }: KeyInfo) => requests[key_id]?.() ?? NEVER;
  polls.add(
    pollKeys(keys, request, POLL_MS).subscribe((update) => {
      results = update(results);
    }),
  );
  return (keyId: string) => results.get(keyId);
}

it('reports the result of each key as soon as it arrives, also over a slow network', async () => {
  const quick = vi.fn(() => of(1));
  const refused = vi.fn(() => throwError(() => markRefusal({ code: -1 })));
  const resultOf = startPoll({
    quick,
    refused,
    slow: () => timer(12_000),
    dead: () => NEVER,
  });
  const readStates = () => ['quick', 'refused', 'slow', 'dead'].map((key) => resultOf(key)?.state);
  await pass(1);
  expect(readStates()).toEqual([State.DONE, State.FAILED, undefined, undefined]);
  await pass(30);
  expect(readStates()).toEqual([State.DONE, State.FAILED, State.DONE, State.FAILED]);
  // The other keys don't wait for the dead one.
  expect(quick).toHaveBeenCalledTimes(4);
  // Sent at 0, 10 and 30 seconds, because the second pause is twice the first. The next request
  // would follow at 60.
  expect(refused).toHaveBeenCalledTimes(3);
});

it('waits longer after each failure, but soon notices that the exchange works again', async () => {
  let isDown = true;
  const request = vi.fn(() => (isDown ? throwError(() => 'HTTP 429') : of(1)));
  const resultOf = startPoll({ key: request });
  const countWithin = async (seconds: number) => {
    request.mockClear();
    await pass(seconds);
    return request.mock.calls.length;
  };
  // The requests fail at 0, 10 and 30 seconds, then at 60 and 90: the pause stops growing at three
  // times POLL_MS.
  expect(await countWithin(59)).toBe(3);
  expect(await countWithin(60)).toBe(2);
  isDown = false;
  await pass(30);
  expect(resultOf('key')).toMatchObject({ state: State.DONE, answer: 1 });
  // The success at 120 seconds has reset the pause to 10 seconds, so this minute has the requests
  // from 150 to 200.
  expect(await countWithin(60)).toBe(6);
});

it('does not call a key late while its request waits for those of others', async () => {
  const requests = Array.from({ length: 20 }, (_, index) => [index, () => timer(3000)] as const);
  const resultOf = startPoll(Object.fromEntries(requests));
  for (let second = 0; second < 60; second += 1) {
    await pass(1);
    expect(requests.filter(([index]) => resultOf(`${index}`)?.isLate)).toEqual([]);
  }
  // Keys without any result would pass the check above as well, so this makes sure that each one
  // was answered.
  expect(requests.filter(([index]) => resultOf(`${index}`)?.state !== State.DONE)).toEqual([]);
});

const failure = throwError(() => 'offline');
const timeout = timer(10_000).pipe(
  map(() => {
    throw 'timeout';
  }),
);

it.each([
  ['fails', failure],
  ['hangs', timeout],
])('calls a key late while its service %s, but not after one request', async (_, fault) => {
  let isDown = true;
  const resultOf = startPoll({ key: () => (isDown ? fault : of(1)) });
  const isLate = () => resultOf('key')?.isLate === true;
  await pass(12.9);
  expect(isLate()).toBe(false);
  await pass(60);
  expect(isLate()).toBe(true);
  isDown = false;
  await pass(30);
  expect(isLate()).toBe(false);

  // The next request is the only one that gets no answer.
  isDown = true;
  // One request fails here. Its retry is answered 10 seconds after it was sent, within the limit
  // of 13. When the request hangs, those 10 seconds use up the pause, so the retry follows at
  // once.
  await pass(POLL_MS / 1000);
  isDown = false;
  for (let second = 0; second < 20; second += 1) {
    await pass(1);
    expect(isLate()).toBe(false);
  }
});

/** Returns a function that polls a key for some seconds, and then whether it was called late. */
function createVisits(request: Observable<unknown>) {
  const unansweredMs = new Map<string, number>();
  const key = keyOf('binance');
  return async (seconds: number) => {
    let isLate = false;
    const polls = pollKeys([key], () => request, POLL_MS, unansweredMs);
    const subscription = polls.subscribe((update) => {
      // Each update is applied to an empty map, so only markLate can set the flag.
      isLate ||= update(new Map()).get(key.key_id)?.isLate === true;
    });
    await pass(seconds);
    subscription.unsubscribe();
    return isLate;
  };
}

it('calls a key late although the user refreshes or changes the screen every few seconds', async () => {
  const visitScreen = createVisits(failure);
  expect(await visitScreen(5)).toBe(false);
  expect(await visitScreen(5)).toBe(false);
  // Three visits add up to 15 seconds without an answer, past the limit of 13; two make only 10.
  expect(await visitScreen(5)).toBe(true);
  expect(await visitScreen(1.9)).toBe(false);
});

it('does not call a slow key late because an earlier visit ended before its answer', async () => {
  const visitScreen = createVisits(timer(4000));
  await visitScreen(1);
  await pass(3600);
  // The hour away must not count as waiting: the key answers 4 seconds into this visit.
  expect(await visitScreen(5)).toBe(false);
});
