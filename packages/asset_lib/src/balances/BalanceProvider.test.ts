import { ErrorGenerate } from '@kestrelvane/trade_lib';
import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { recordRequests } from '@kestrelvane/trade_lib/src/__fixtures__/recordRequests';
import { signedInKey, vaultKey } from '@kestrelvane/trade_lib/src/__fixtures__/vaultKey';
import { firstValueFrom, of, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { PositionProvider } from '../positions/PositionProvider';
import { BALANCE_TYPE_V2 } from '../wallet/BalanceItem';
import { BalanceProvider } from './BalanceProvider';
import { apiKey2ExchangeApiKey } from './keys';

const POLL_MS = 5000;
const kucoin = vaultKey('kucoin');
const okex = vaultKey('okex');

const kept = new Map<string, string>();
const storage = memoryStorage(kept);

let provider: BalanceProvider;
let total: number;

const answer = () => {
  const currencies = { BTC: { free: total, used: 0, total } };
  return { code: 0, data: { trade: { manual: { currencies }, bot_strategy: {} }, currencies } };
};

beforeEach(() => {
  vi.useFakeTimers();
  kept.clear();
  installHostServices({ instanceLocalStorage: () => storage });
  provider = new BalanceProvider();
  BalanceProvider.cachedBalanceMap.clear();
  BalanceProvider.setRetrieveApiInterface(() => of('ready'));
  total = 1;
});
afterEach(() => vi.useRealTimers());

/** Lets what is due happen, storage and answers included. */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

function listen(key = kucoin) {
  const heard: unknown[] = [];
  const listening = provider
    .getTradeBalanceObservable(key)
    .subscribe((rows) => heard.push(rows[0]?.balance));
  return { heard, leave: () => listening.unsubscribe() };
}

it('asks once every five seconds for all who listen, and for nobody not at all', async () => {
  const requests = recordRequests(answer);
  const first = listen();
  await pass();
  const second = listen();
  expect([first.heard, second.heard]).toEqual([[1], [1]]);

  total = 2;
  await pass(POLL_MS);
  expect(requests).toHaveLength(2);
  expect([first.heard, second.heard]).toEqual([
    [1, 2],
    [1, 2],
  ]);

  first.leave();
  second.leave();
  await pass(10 * POLL_MS);
  expect(requests).toHaveLength(2);

  total = 3;
  const back = listen();
  expect(back.heard).toEqual([2]);
  await pass();
  expect(back.heard.at(-1)).toBe(3);
  back.leave();
});

it('gives nobody the balance of another key', async () => {
  recordRequests(answer);
  const ofKucoin = listen(kucoin);
  await pass();
  total = 5;
  const ofOkex = listen(okex);
  expect(ofOkex.heard).toEqual([]);
  await pass();
  expect(ofOkex.heard).toEqual([5]);
  expect(ofKucoin.heard).toEqual([1]);
  ofKucoin.leave();
  ofOkex.leave();
});

it('goes on after failures, and keeps the last balance meanwhile', async () => {
  const requests = recordRequests(() => {
    if (requests.length === 2) throw ErrorGenerate.generateError(-1, 'Network Error');
    return answer();
  });
  const { heard, leave } = listen();
  await pass();
  total = 2;
  await pass(POLL_MS);
  expect(heard).toEqual([1]);
  await pass(1000);
  expect(heard).toEqual([1, 2]);
  leave();
});

it('starts with the balance that the device has kept', async () => {
  recordRequests(answer);
  await firstValueFrom(provider.getBalanceWithApiKey(kucoin, false, BALANCE_TYPE_V2.TRADE));
  total = 2;
  // Another start of the app.
  provider = new BalanceProvider();
  // Who asks once has to get the present one.
  const [held] = await firstValueFrom(provider.queryTradeBalance(kucoin));
  expect(held?.balance).toBe(2);
  const { heard, leave } = listen();
  await pass();
  expect(heard).toEqual([1, 2]);
  expect([...kept.keys()]).toEqual([
    'key_balance_original_cache_key-100001-kucoin_balance_TRADE_V2',
  ]);
  leave();
});

it('passes over a stored balance of another form', async () => {
  recordRequests(answer);
  const data = { spot: [] };
  kept.set(
    'key_balance_original_cache_key-100001-kucoin_balance_TRADE_V2',
    JSON.stringify({ timestamp: 1, data }),
  );
  const { heard, leave } = listen();
  await pass();
  expect(heard).toEqual([1]);
  leave();
});

it('works again once a key that could not be used can be', async () => {
  recordRequests(answer);
  BalanceProvider.setRetrieveApiInterface(() => throwError(() => 'not yet'));
  await expect(firstValueFrom(provider.getTradeBalanceObservable(kucoin))).rejects.toBe('not yet');
  expect(await firstValueFrom(provider.retrieveFlattenTradeBalance(kucoin))).toEqual({
    apiKey: kucoin,
  });
  BalanceProvider.setRetrieveApiInterface(() => of('ready'));
  const { heard, leave } = listen();
  await pass();
  expect(heard).toEqual([1]);
  leave();
});

it.each([
  ['quilmo.v2', BALANCE_TYPE_V2.TRADE, '/balance/', 'Bearer '],
  ['quilmo.v2', undefined, '/balances_full/', 'Bearer account-token|trading-token|swap-token'],
  [
    'kucoin',
    BALANCE_TYPE_V2.TRADE,
    '/balances_full/',
    'Bearer account-token|trading-token|swap-token',
  ],
])('asks for %s, %s by %s', async (market, type, path, authorization) => {
  const requests = recordRequests(answer);
  const asked = provider.assetLib.fetchFullBalanceForTradeV2$(signedInKey(market), type);
  expect((await firstValueFrom(asked)).trade).toMatchObject([{ currency: 'BTC', balance: 1 }]);
  const sent = requests.find((request) => request.path.startsWith('/balance'));
  expect(sent?.path).toBe(path);
  expect(sent?.headers.Authorization).toContain(authorization);
});

it('moves money once, and says when it was refused', async () => {
  let code = 0;
  const requests = recordRequests(() => ({ code }));
  const request = { amount: '5', coin: 'USDT', direction: 'SPOT_TO_FUTURE' } as const;
  const transfer = provider.futureTransferObservable(kucoin, request);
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

it('needs a key to ask for', () => {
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

it('shares the positions of a key, and picks those of a pair', async () => {
  const positions = new PositionProvider();
  const getFuturePositions = vi.fn(() => of([{ symbol: 'BTC/USDT' }, { symbol: 'ETH/USDT' }]));
  // The rows' other figures don't matter here.
  Reflect.set(PositionProvider, 'retrieveApi', () => of({ getFuturePositions }));
  const heard: number[] = [];
  const all = positions.getPositionObservable(okex).subscribe((rows) => heard.push(rows.length));
  const one = positions
    .getPositionObservable(okex, 'ETH', 'USDT')
    .subscribe((rows) => heard.push(rows.length));
  expect(heard).toEqual([0, 0]);
  await pass();
  await pass(POLL_MS - 1);
  expect(heard).toEqual([0, 0, 2, 1]);
  expect(getFuturePositions).toHaveBeenCalledTimes(1);
  all.unsubscribe();
  one.unsubscribe();
});
