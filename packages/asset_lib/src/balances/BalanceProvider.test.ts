/*
 * Checks what subscribers of `BalanceProvider` receive and how many requests that takes, with a
 * fake clock, a storage in memory and recorded requests. `answer` reads `total` anew for each
 * request, so a test changes the balance at the service by assigning `total`, then moves the clock
 * with `advance` until a poll fetches it. The storage and the static members of `BalanceProvider`
 * outlive a single test, so `beforeEach` resets them. The last test checks the sharing of
 * `PositionProvider` in the same way.
 */
import { ErrorGenerate } from '@kestrelvane/trade_lib';
import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { recordRequests } from '@kestrelvane/trade_lib/src/__fixtures__/recordRequests';
import { signedInKey, vaultKey } from '@kestrelvane/trade_lib/src/__fixtures__/vaultKey';
import { firstValueFrom, of, throwError } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { PositionProvider } from '../positions/PositionProvider';
import { BALANCE_TYPE_V2 } from '../wallet/BalanceItem';
import { BalanceProvider } from './BalanceProvider';
import { apiKey2ExchangeApiKey } from './keys';

const POLL_MS = 5000;
const kucoin = vaultKey('kucoin');
const okex = vaultKey('okex');

const stored = new Map<string, string>();
const storage = memoryStorage(stored);

let provider: BalanceProvider;
let total: number;

/**
 * `bot_strategy` has to be present even though it is empty: without it, the full balance yields no
 * spot rows. The coins are repeated directly under `data`, where the separate spot request has
 * them.
 */
const answer = () => {
  const currencies = { BTC: { free: total, used: 0, total } };
  return { code: 0, data: { trade: { manual: { currencies }, bot_strategy: {} }, currencies } };
};

// The balance map and the retrieve interface are static, so creating a new provider wouldn't reset
// them.
beforeEach(() => {
  vi.useFakeTimers();
  stored.clear();
  installHostServices({ instanceLocalStorage: () => storage });
  provider = new BalanceProvider();
  BalanceProvider.cachedBalanceMap.clear();
  BalanceProvider.setRetrieveApiInterface(() => of('ready'));
  total = 1;
});

/** Runs all timers that are due, and waits for storage and responses. */
const advance = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

/**
 * Records the balance of the first row of each emission; an empty list is recorded as `undefined`.
 */
function listen(key = kucoin) {
  const received: unknown[] = [];
  const subscription = provider
    .getTradeBalanceObservable(key)
    .subscribe((rows) => received.push(rows[0]?.balance));
  return { received, unsubscribe: () => subscription.unsubscribe() };
}

it('polls every five seconds for all subscribers together, and stops without subscribers', async () => {
  const requests = recordRequests(answer);
  const first = listen();
  await advance();
  const second = listen();
  expect([first.received, second.received]).toEqual([[1], [1]]);

  total = 2;
  await advance(POLL_MS);
  // One request at the start and one after the interval: the second subscriber got its 1 by replay
  // and added no request.
  expect(requests).toHaveLength(2);
  expect([first.received, second.received]).toEqual([
    [1, 2],
    [1, 2],
  ]);

  first.unsubscribe();
  second.unsubscribe();
  await advance(10 * POLL_MS);
  expect(requests).toHaveLength(2);

  total = 3;
  const back = listen();
  // The 2 arrives synchronously, before any request. `SharedPoll` still holds the stream of this
  // key, and its connector hands out the same `ReplaySubject` after the last subscriber has left.
  expect(back.received).toEqual([2]);
  await advance();
  expect(back.received.at(-1)).toBe(3);
  back.unsubscribe();
});

it('never emits the balance of another key', async () => {
  recordRequests(answer);
  const ofKucoin = listen(kucoin);
  await advance();
  total = 5;
  // A poll serves one key at a time, so this call replaces the shared stream with one that has its
  // own empty `ReplaySubject`. The 1 of the first key is therefore not replayed here.
  const ofOkex = listen(okex);
  expect(ofOkex.received).toEqual([]);
  await advance();
  expect(ofOkex.received).toEqual([5]);
  expect(ofKucoin.received).toEqual([1]);
  ofKucoin.unsubscribe();
  ofOkex.unsubscribe();
});

it('continues after errors, and keeps the last balance meanwhile', async () => {
  const requests = recordRequests(() => {
    // Fails the second request only, which is the first poll after the initial load.
    if (requests.length === 2) throw ErrorGenerate.generateError(-1, 'Network Error');
    return answer();
  });
  const { received, unsubscribe } = listen();
  await advance();
  total = 2;
  await advance(POLL_MS);
  expect(received).toEqual([1]);
  // One second is shorter than `POLL_MS`, so the 2 has to come from a retry and not from waiting
  // for another full interval.
  await advance(1000);
  expect(received).toEqual([1, 2]);
  unsubscribe();
});

it('starts with the balance that is stored on the device', async () => {
  recordRequests(answer);
  // Loads once without polling, which leaves a balance of 1 in the storage. `cachedBalanceMap`
  // isn't filled, since only loads without a type write to it.
  await firstValueFrom(provider.getBalanceWithApiKey(kucoin, false, BALANCE_TYPE_V2.TRADE));
  total = 2;
  // Creates a new provider, as after a restart of the app.
  provider = new BalanceProvider();
  // `queryTradeBalance` must not return the stored balance, but the current one.
  const [current] = await firstValueFrom(provider.queryTradeBalance(kucoin));
  expect(current?.balance).toBe(2);
  const { received, unsubscribe } = listen();
  await advance();
  expect(received).toEqual([1, 2]);
  // The name contains the balance type, so spot balances and full balances of one key don't
  // overwrite each other.
  expect([...stored.keys()]).toEqual([
    'key_balance_original_cache_key-100001-kucoin_balance_TRADE_V2',
  ]);
  unsubscribe();
});

it('ignores a stored balance in another format', async () => {
  recordRequests(answer);
  // None of the account lists that `isReadable` requires is present, so the filter drops this
  // entry and the first value is the loaded one.
  const data = { spot: [] };
  stored.set(
    'key_balance_original_cache_key-100001-kucoin_balance_TRADE_V2',
    JSON.stringify({ timestamp: 1, data }),
  );
  const { received, unsubscribe } = listen();
  await advance();
  expect(received).toEqual([1]);
  unsubscribe();
});

it('loads the balance as soon as a key becomes usable', async () => {
  recordRequests(answer);
  BalanceProvider.setRetrieveApiInterface(() => throwError(() => 'not yet'));
  // The error also makes `SharedPoll` drop its stream. Otherwise the later `listen` would get the
  // failed stream of the same key again.
  await expect(firstValueFrom(provider.getTradeBalanceObservable(kucoin))).rejects.toBe('not yet');
  expect(await firstValueFrom(provider.retrieveFlattenTradeBalance(kucoin))).toEqual({
    apiKey: kucoin,
  });
  BalanceProvider.setRetrieveApiInterface(() => of('ready'));
  const { received, unsubscribe } = listen();
  await advance();
  expect(received).toEqual([1]);
  unsubscribe();
});

// Only a spot request for `quilmo.v2` uses the short path; the other two cases load the full
// balance and send three tokens joined by `|`.
it.each([
  ['quilmo.v2', BALANCE_TYPE_V2.TRADE, '/balance/', 'Bearer '],
  ['quilmo.v2', undefined, '/balances_full/', 'Bearer account-token|trading-token|swap-token'],
  [
    'kucoin',
    BALANCE_TYPE_V2.TRADE,
    '/balances_full/',
    'Bearer account-token|trading-token|swap-token',
  ],
])('loads %s, %s from %s', async (market, type, path, authorization) => {
  const requests = recordRequests(answer);
  const balance = provider.assetLib.fetchFullBalanceForTradeV2$(signedInKey(market), type);
  expect((await firstValueFrom(balance)).trade).toMatchObject([{ currency: 'BTC', balance: 1 }]);
  // The prefix matches both paths and skips requests to other addresses.
  const sent = requests.find((request) => request.path.startsWith('/balance'));
  expect(sent?.path).toBe(path);
  expect(sent?.headers.Authorization).toContain(authorization);
});

it('transfers money once, and reports a rejected transfer', async () => {
  let code = 0;
  const requests = recordRequests(() => ({ code }));
  const request = { amount: '5', coin: 'USDT', direction: 'SPOT_TO_FUTURE' } as const;
  const transfer = provider.futureTransferObservable(kucoin, request);
  // The request is sent on subscription, so each `firstValueFrom(transfer)` makes a new transfer.
  // The list below must have exactly one entry, which shows that a single subscription posts once.
  expect(await firstValueFrom(transfer)).toBe(0);
  expect(requests).toMatchObject([
    { method: 'POST', path: '/transfer/', headers: { Authorization: 'Bearer account-token' } },
  ]);
  expect(requests[0]?.body).toEqual({
    ...request,
    client_transfer_id: expect.stringMatching(/^.{32}$/),
  });
  code = -9;
  await expect(firstValueFrom(transfer)).rejects.toMatchObject({ code: -9 });
});

it('throws without a key', () => {
  // `JSON.parse` returns `any`, which lets an empty key past the type check. The error is thrown
  // by the call itself, before there is an observable, hence the wrapping function.
  expect(() => provider.getTotalBalanceOverview(JSON.parse('{}'))).toThrow();
  expect(
    apiKey2ExchangeApiKey({ exchange: 'okex', key_id: 'a', swap_key_id: 'b', alias: 'c' }),
  ).toEqual({
    key: '',
    secret: '',
    extra: 'c',
    market: 'okex',
    cloudKeyId: 'a',
    swapCloudKeyId: 'b',
  });
});

it('shares the positions of a key, and selects those of a pair', async () => {
  const positions = new PositionProvider();
  const getFuturePositions = vi.fn(() => of([{ symbol: 'BTC/USDT' }, { symbol: 'ETH/USDT' }]));
  // The simulated positions contain only their pair: this test needs none of the other fields.
  Reflect.set(PositionProvider, 'retrieveApi', () => of({ getFuturePositions }));
  const received: number[] = [];
  const all = positions.getPositionObservable(okex).subscribe((rows) => received.push(rows.length));
  const one = positions
    .getPositionObservable(okex, 'ETH', 'USDT')
    .subscribe((rows) => received.push(rows.length));
  // Both subscribers get an empty list at once, before the positions are loaded.
  expect(received).toEqual([0, 0]);
  await advance();
  // Stops a millisecond before the interval is over, so that the next poll can't add a second
  // call.
  await advance(POLL_MS - 1);
  expect(received).toEqual([0, 0, 2, 1]);
  expect(getFuturePositions).toHaveBeenCalledTimes(1);
  all.unsubscribe();
  one.unsubscribe();
});
