/*
 * Runs the cloud fetchers against services started on this machine. The setup starts the services
 * once, then gives each test an empty token cache, reset services and a newly started app. The
 * tests place orders through the trade API that a fetcher hands out, and read them back through
 * the same fetcher. The transfer test replaces the API's history call, so that it can check how
 * records are converted.
 */
import { firstValueFrom, of, toArray } from 'rxjs';
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { startLocalServices } from '../__fixtures__/localServices';
import { acquireKeyResolver } from '../signing/KeyResolver';
import type { DepositWithdrawRecord } from '../wallet/WalletService';
import { KVCloudFetcherAdapter, KVCloudKeyIDFetcherAdapter } from './cloudFetchers';
import { FetchOrderParams, FetchParams, FetchTransferParams, TimeRange } from './Fetcher';
import { FetcherFactory } from './FetcherFactory';
import type { KVBaseCloudFetchAdapter } from './KVBaseCloudFetchAdapter';

let services: Awaited<ReturnType<typeof startLocalServices>>;
beforeAll(async () => {
  services = await startLocalServices();
});
beforeEach(async () => {
  // The key resolver outlives a single test, so without this a token obtained in one test could be
  // used in the next, after the services were reset.
  acquireKeyResolver().tradingTokenManager.tokenCacheMap.clear();
  await services.local('reset');
  await services.startAppOf('demo@kestrelvane.example', {
    getIsChina: () => false,
    refreshApiCloudKeyId: () => of(true),
  });
});
afterAll(() => services.stop());

const inputKey = { apiKey: 'typed-key', apiSecret: 'typed-secret' };

const btcUsdt = new FetchOrderParams();
btcUsdt.base = 'BTC';
btcUsdt.quote = 'USDT';

const order = { base: 'BTC', quote: 'USDT', side: 'buy', type: 'market', amount: 0.001 } as const;

/** Places enough orders for three pages, and returns their ids. */
async function placeOrders(fetcher: KVBaseCloudFetchAdapter): Promise<string[]> {
  const adapter = await firstValueFrom(fetcher.getExchangeAdapter());
  const ids: string[] = [];
  // With a page size of 3, seven orders fill pages of 3, 3 and 1, so both full pages and a partly
  // filled last page are read.
  for (let count = 0; count < 7; count += 1) {
    const customParam = { ...order, price: 0 };
    const result = await firstValueFrom(adapter.createOrder({ customParam, filter: false }));
    ids.push(result?.orderId ?? '');
  }
  return ids;
}

// The table holds functions, because Vitest builds it before the hooks run. The fetchers are thus
// created inside the test, once services and app are ready.
it.each<[string, () => KVBaseCloudFetchAdapter]>([
  ['entered by the user (signed by address)', () => new KVCloudFetcherAdapter(inputKey, 'binance')],
  [
    'entered by the user (signed by path)',
    () => new KVCloudFetcherAdapter({ ...inputKey, phrase: 'x' }, 'kucoin'),
  ],
  ['in the vault', () => new KVCloudKeyIDFetcherAdapter('kucoin', 'key-100001-kucoin')],
])('reads balances and all pages of closed orders with a key that is %s', async (_name, create) => {
  const fetcher = create();
  fetcher.pageSize = 3;
  // The account may have closed orders already, so the count is compared with this one and not
  // with a fixed number.
  const before = await firstValueFrom(fetcher.fetchOrder(btcUsdt));
  const ids = await placeOrders(fetcher);
  const orders = await firstValueFrom(fetcher.fetchOrder(btcUsdt));
  expect(orders).toHaveLength(before.length + ids.length);
  // An order read twice, for instance at the border of two pages, would make the set smaller than
  // the list.
  expect(new Set(orders.map(({ id }) => id)).size).toBe(orders.length);
  expect(orders.map(({ id }) => id)).toEqual(expect.arrayContaining(ids));
  expect(orders[0]).toMatchObject({ base: 'BTC', quote: 'USDT', filled: 0.001, remaining: 0 });

  // When the id of a known order is given, only later orders are fetched.
  const [known = '', ...later] = ids;
  const params = Object.assign(new FetchOrderParams(known), { base: 'BTC', quote: 'USDT' });
  const rest = await firstValueFrom(fetcher.fetchOrder(params));
  // Both sides are sorted, as the order of the result doesn't matter here: six of the seven ids
  // must come back, without the known one.
  expect(rest.map(({ id }) => id).sort()).toEqual(later.sort());

  const balances = await firstValueFrom(fetcher.fetchBalance());
  const bitcoin = balances.find(({ currency }) => currency === 'BTC');
  // Seven purchases of 0.001 make 0.007; the lower limit leaves room for rounding.
  expect(bitcoin?.free).toBeGreaterThan(0.0069);
  expect(bitcoin?.total).toBeCloseTo(Number(bitcoin?.free) + Number(bitcoin?.used), 9);
});

it('gives all orders to each of two subscribers', async () => {
  const fetcher = new KVCloudKeyIDFetcherAdapter('kucoin', 'key-100001-kucoin');
  await placeOrders(fetcher);
  // One stream is subscribed to twice at the same time. Paging state shared between the
  // subscriptions would make the two lists differ.
  const orders = fetcher.fetchOrder(btcUsdt);
  const [first, second] = await Promise.all([firstValueFrom(orders), firstValueFrom(orders)]);
  expect(first.length).toBeGreaterThanOrEqual(7);
  expect(second).toEqual(first);
});

it('reads only completed deposits and withdrawals', async () => {
  const fetcher = new KVCloudKeyIDFetcherAdapter('quilmo.v2', 'key-100001-quilmo.v2');
  const adapter = await firstValueFrom(fetcher.getExchangeAdapter());
  // The values are chosen to show the conversion: 5999 ms become 5 s, rounded down, the fee '0.5'
  // becomes a number, and the amount 'x', which isn't one, becomes 0.
  const record = { txId: '', address: '', tag: '', timestamp: 5999, fee: '0.5' };
  const history = vi.fn((currency: string, type: string) =>
    of<DepositWithdrawRecord[]>([
      { ...record, id: type, currency, type: 'withdraw', amount: 'x', status: 'ok' },
      { ...record, id: 'failed', currency, type: 'withdraw', amount: 1, status: 'failed' },
    ]),
  );
  adapter.fetchDepositWithdrawHistory = history;
  const states = { supportDeposit: true, supportWithdraw: true, noReserve: false, maintain: false };
  const coin = { coinName: '', currency: 'USDTERC20', fee: 0, ...states };
  adapter.requestAllBrokerCoins = () => of([coin]);
  // The fetcher must use the very adapter whose methods were replaced above.
  fetcher.getExchangeAdapter = () => of(adapter);

  const params = new FetchTransferParams();
  // With neither kind of transfer requested, the stream completes without a value. `toArray` turns
  // that into an empty list, where `firstValueFrom` alone would reject.
  expect(await firstValueFrom(fetcher.fetchTransfer(params).pipe(toArray()))).toEqual([]);
  params.withdraw = new FetchParams(undefined, new TimeRange(7));
  expect(await firstValueFrom(fetcher.fetchTransfer(params))).toEqual([
    { id: 'withdraw', timestamp: 5, currency: 'USDT', amount: 0, side: 'withdraw', fee: 0.5 },
  ]);
  // One call in total shows that the empty parameters asked for nothing and that deposits weren't
  // requested. The start of the range, 7, is passed on as 7000.
  expect(history).toHaveBeenCalledExactlyOnceWith('USDTERC20', 'withdraw', 7000);
});

it('fails when the vault rejects the key', async () => {
  const fetcher = FetcherFactory.create('bitfinex', inputKey);
  await services.startAppOf('demo@kestrelvane.example', { getRSAPublicKey: () => of('') });
  // The rejection is a bare string and not an `Error`, so it is compared with `toBe`.
  await expect(firstValueFrom(fetcher.fetchBalance())).rejects.toBe('key_upload_err');
  expect(() => fetcher.fetchExchangeInfo()).toThrow('not implement');
});
