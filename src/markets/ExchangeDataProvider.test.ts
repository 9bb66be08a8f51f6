/*
 * Checks how providers load, store and share the pairs of an exchange, and how they are cached
 * themselves. The app runs against a fake server that answers from listedPairs, counts requests in
 * requestCount and holds or fails each response through connect. Tests change these three and then
 * compare the pairs with the number of requests. The state is shared by the whole file, so it is
 * reset before each test.
 */
import { getTradeDependencyInstance } from '@kestrelvane/trade_lib';
import { firstValueFrom, Subject } from 'rxjs';
import { beforeEach, expect, it, vi } from 'vitest';
import { settle, startApp, stored } from '../start/__fixtures__/phone';
import { TYPE_KEY_INFO_LIST_UPDATE } from '../store/actionTypes';
import { dispatch } from '../store/dispatch';
import { ExchangeDataProvider } from './ExchangeDataProvider';

// The provider's constructor asks for the quotation socket, so without this mock each new provider
// would reach for the real one.
vi.mock('./quotationSocket', () => ({ getQuotationWebSocket: vi.fn() }));

const FRESH_MS = 300_000;

let listedPairs: string[];
let requestCount: number;
/** Called for each request. The response follows when the promise resolves. */
let connect: () => Promise<unknown>;

const market = (name: string) => {
  const [base, quote] = name.split('/');
  return { symbol: name, base, quote };
};

beforeEach(async () => {
  // Stored lists and the static maps outlive a test, and a list left over would spare the next
  // test its request. The providers of imported keys are not cleared here, so each test uses key
  // ids of its own.
  await stored.clear();
  ExchangeDataProvider.symbolCacheMap.clear();
  ExchangeDataProvider.cachedFakeDataProvider.clear();
  listedPairs = ['ETH/USDT', 'BTC.SWAP/USDT'];
  requestCount = 0;
  connect = async () => {};
  startApp(async (path) => {
    if (!path.includes('markets')) throw new Error(`no connection: ${path}`);
    // Counts before it waits for connect, so that a test can see a request that is still running.
    requestCount += 1;
    await connect();
    return { code: 0, data: listedPairs.map(market) };
  });
  await settle();
});

const provider = () => ExchangeDataProvider.getFakeProvider('binance');
const basesOf = (symbols: { base: string }[] | undefined) => symbols?.map(({ base }) => base);

/**
 * A negative age gives a timestamp in the future, as after the device's clock was set back.
 */
const storeList = (ageMs: number) =>
  stored.setItem(
    'exchange_symbols_binance',
    JSON.stringify({
      timestamp: Date.now() - ageMs,
      data: [{ ...market('OLD/USDT'), isSpot: true }],
    }),
  );

// The limit itself counts as outdated, in both directions: 299,999 ms is still fresh, 300,000 ms
// is not.
it.each([
  [FRESH_MS - 1, 'OLD'],
  [FRESH_MS, 'ETH'],
  [1 - FRESH_MS, 'OLD'],
  [-FRESH_MS, 'ETH'],
])('fetches the pairs only when the stored list is outdated (%d ms old)', async (age, base) => {
  // Only Date is faked, so timers still run. The clock stands still between storing and reading,
  // which keeps the age exact to the millisecond.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() });
  await storeList(age);
  expect(basesOf(await firstValueFrom(provider().getExchangeSymbols()))).toEqual([base]);
  expect(requestCount).toBe(base === 'OLD' ? 0 : 1);
});

it('reads the stored pairs whatever their age, without a request', async () => {
  const local = () => firstValueFrom(provider().getExchangeSymbolsFromLocal());
  expect(await local()).toBe(undefined);
  await storeList(7 * 24 * 3_600_000);
  expect(basesOf(await local())).toEqual(['OLD']);
  expect(requestCount).toBe(0);
});

// The first call stores the whole list before filtering it, so the other two find a fresh list and
// merely filter it differently.
it('fetches spot and futures pairs with a single request', async () => {
  const fetchBases = async ({ isFuture = false, all = false } = {}) =>
    basesOf(await firstValueFrom(provider().getExchangeSymbols(isFuture, all)));
  expect(await fetchBases()).toEqual(['ETH']);
  expect(await fetchBases({ isFuture: true })).toEqual(['BTC.SWAP']);
  expect(await fetchBases({ all: true })).toHaveLength(2);
  expect(requestCount).toBe(1);
});

it.each([
  ['BTC.SWAP/USDT', 'RENDER.SWAP/USDT'],
  ['BTC/USDT', 'RENDER/USDT'],
  ['BTC/USDT.SWAP', 'RENDER/USDT.SWAP'],
])('lists %s and %s again on an exchange without a spot market', async (...pairs) => {
  listedPairs = pairs;
  // The first pass takes the pairs from the server, the second from the list that the first has
  // stored. Both must give the same display names.
  for (const _ of [1, 2]) {
    const bitget = ExchangeDataProvider.getFakeProvider('bitget');
    const listed = await firstValueFrom(bitget.getExchangeSymbols(true));
    expect(listed).toMatchObject([{ baseDisplay: 'BTC' }, { baseDisplay: 'RENDER' }]);
  }
});

// An empty list is never stored, so a faulty answer can't hide the pairs for the next five
// minutes.
it('requests the pairs again after an empty response', async () => {
  listedPairs = [];
  for (const _ of [1, 2]) {
    expect(await firstValueFrom(provider().getExchangeSymbols())).toEqual([]);
  }
  expect(requestCount).toBe(2);
});

it('shares a running request between the keys of an exchange, even if the first gives up', async () => {
  const response = new Subject<void>();
  connect = () => firstValueFrom(response);
  const [first, ...others] = ['a', 'b', 'c'].map((id) =>
    ExchangeDataProvider.getExchangeDataProviderNew('binance', id),
  );
  const givenUp = first?.getExchangeSymbols().subscribe();
  await vi.waitFor(() => expect(requestCount).toBe(1));
  // Ends only this subscription. The request feeds a subject of its own and goes on for the
  // others.
  givenUp?.unsubscribe();
  const lists = others.map((each) => firstValueFrom(each.getExchangeSymbols()));
  // Lets the others join the running request. If they came after the response, they would read the
  // stored list, and a count of 1 would prove nothing.
  await settle();
  response.next();
  for (const list of await Promise.all(lists)) expect(basesOf(list)).toEqual(['ETH']);
  expect(requestCount).toBe(1);
  // Each API gets the full list of two pairs, although the screen's list is filtered down to ETH.
  expect(others.map(({ api }) => api.getDefaultSymbols().length)).toEqual([2, 2]);
});

// A failed request must leave the map of running requests, or the second call would receive the
// old error again.
it('requests the pairs again after a failure', async () => {
  connect = () => Promise.reject(new Error('offline'));
  await expect(firstValueFrom(provider().getExchangeSymbols())).rejects.toBeTruthy();
  connect = async () => {};
  expect(basesOf(await firstValueFrom(provider().getExchangeSymbols()))).toEqual(['ETH']);
});

it('gives the trade library the pairs that a screen has fetched with a key', async () => {
  const key = {
    exchange: 'binance',
    key_id: 'first',
    alias: '',
    exchangeIndex: 1,
    isExpired: false,
  };
  dispatch(TYPE_KEY_INFO_LIST_UPDATE, { userId: '1', keyInfos: [key] });
  const knownBases = () => basesOf(getTradeDependencyInstance().getMarketSymbol('binance'));
  expect(knownBases()).toEqual([]);
  const keyProvider = ExchangeDataProvider.getExchangeDataProviderByKeyInfo(key);
  await firstValueFrom(keyProvider.getExchangeSymbols());
  // The server lists ETH first; the pairs are sorted by base before they are handed on.
  expect(knownBases()).toEqual(['BTC.SWAP', 'ETH']);
});

it('creates one provider for each key, and none for an unknown exchange', () => {
  const kucoin = ExchangeDataProvider.getExchangeDataProviderNew('kucoin', 'k1');
  // The key id alone finds the provider, so another exchange name with the same id changes
  // nothing.
  expect(ExchangeDataProvider.getExchangeDataProviderNew('okex', 'k1')).toBe(kucoin);
  expect(kucoin.apiKeyInfo).toMatchObject({ market: 'kucoin', cloudKeyId: 'k1', secret: '' });
  expect(() => ExchangeDataProvider.getExchangeDataProviderNew('nowhere', 'k2')).toThrow(
    'Unsupported market: nowhere',
  );
  expect(ExchangeDataProvider.cachedDataProvider.has('k2')).toBe(false);
});
