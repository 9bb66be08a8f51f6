/*
 * Checks adapters and `formatDate` without any server. Book tests call `mergeOrderBook` directly,
 * while order and limit tests replace single methods of `apiImpl` with stubs and read the rows
 * that the adapter makes of them. The stubs have to be in place before the query is called, since
 * it may send its requests at once.
 */
import { firstValueFrom } from 'rxjs';
import { beforeAll, expect, it, vi } from 'vitest';
import { installHostServices } from '../__fixtures__/hostServices';
import type { LibraryOrder } from '../exchangeClients/connector/library';
import { ExchangeID } from '../exchanges/ExchangeID';
import { emptyKey } from '../keys/ApiKeyInfo';
import { BitfinexExchangeAPIAdapterImpl } from './BitfinexExchangeAPIAdapterImpl';
import { BittrexExchangeAPIAdapterImpl } from './BittrexExchangeAPIAdapterImpl';
import { formatDate } from './formatDate';
import { GateIOExchangeAPIAdapterImpl } from './GateIOExchangeAPIAdapterImpl';
import { HuobiExchangeAPIAdapterImpl } from './HuobiExchangeAPIAdapterImpl';

beforeAll(() => installHostServices());

const keyOf = (market: string) => ({ ...emptyKey, key: 'k', secret: 's', market });

/**
 * Builds book levels from short tuples. `type` is left out unless given, so `[9, 1]` becomes a
 * level with only a price and a quantity.
 */
const levels = (...list: [price: number, quantity: number, type?: number][]) =>
  list.map(([price, quantity, type]) => ({ price, quantity, ...(type !== undefined && { type }) }));

const pair = { base: 'BTC', quote: 'USDT' };

it('merges the changes of a GateIO book, and keeps the best 20 levels', () => {
  // The method is called detached from its adapter, so it must keep its own `this`.
  const { mergeOrderBook } = new GateIOExchangeAPIAdapterImpl(keyOf(ExchangeID.GATE_IO));
  // The asks run from 200 down to 171, the reverse of their sorted order, so the merge has to sort
  // before it trims.
  const many = Array.from({ length: 30 }, (_, index): [number, number] => [200 - index, 1]);
  const whole = { ...pair, clean: true, bids: levels([9, 1], [8, 1]), asks: levels(...many) };
  // A whole book is taken over as it is, with all 30 asks. Trimming starts with the first change.
  expect(mergeOrderBook(whole).asks).toHaveLength(30);
  // Quantity 0 removes the bid at 9, and 8.5 goes in above 8. The new ask at 150 is the lowest, so
  // it must come first and survive the cut from 31 levels to 20.
  const change = { ...pair, clean: false, bids: levels([9, 0], [8.5, 2]), asks: levels([150, 3]) };
  const book = mergeOrderBook(change);
  expect(book.bids).toEqual(levels([8.5, 2], [8, 1]));
  expect(book.asks).toHaveLength(20);
  expect(book.asks[0]).toEqual({ price: 150, quantity: 3 });
});

it('merges the changes of a Bittrex book by their kind', () => {
  const { mergeOrderBook } = new BittrexExchangeAPIAdapterImpl(keyOf(ExchangeID.BITTREX));
  mergeOrderBook({ ...pair, bids: levels([9, 1], [8, 1]), asks: [] });
  // The third number is the kind of change. Kind 0 adds a second level at 9, kind 1 removes 8, and
  // kind 2 sets a quantity: 7 is missing and gets added, while the first level at 9 changes from 1
  // to 2.
  const bids = levels([9, 5, 0], [8, 0, 1], [7, 3, 2], [9, 2, 2]);
  const merged = mergeOrderBook({ ...pair, bids, asks: [] }).bids;
  expect(merged.map(({ price, quantity }) => [price, quantity])).toEqual([
    [9, 2],
    [9, 5],
    [7, 3],
  ]);
});

/**
 * The defaults hit edge cases on purpose: the price is 0, so a row may need the average of 5, and
 * `filled` is larger than `amount`.
 */
const order = (id: string, more: Partial<LibraryOrder> = {}): LibraryOrder => ({
  id,
  type: 'limit',
  side: 'buy',
  symbol: 'BTC/USDT',
  status: 'open',
  timestamp: 1,
  price: 0,
  average: 5,
  amount: 1,
  filled: 2,
  cost: 10,
  ...more,
});

it('lists the open orders of Huobi and then the closed ones', async () => {
  const api = new HuobiExchangeAPIAdapterImpl(keyOf(ExchangeID.HUOBI));
  api.apiImpl.fetchOpenOrders = vi.fn(async () => [order('a')]);
  const fee = { cost: 0.1, currency: 'bnb' };
  api.apiImpl.fetchClosedOrders = async () => [order('b', { status: 'canceled', fee })];
  const rows = await firstValueFrom(api.queryCustomOrdersRestApi('btc', 'usdt'));
  // The price of 5 comes from the average, and the filled amount is capped at the amount of 1.
  // Without a fee the row shows 0 in the quote currency. The cancelled order counts as filled
  // because part of it was traded.
  expect(rows).toMatchObject([
    {
      id: 'a',
      state: 'submitted',
      exchangeCustomOrder: { price: 5, filled_amount: 1, fee: 0, feeCoin: 'USDT' },
    },
    { id: 'b', state: 'filled', exchangeCustomOrder: { fee: 0.1, feeCoin: 'BNB' } },
  ]);
  expect(api.apiImpl.fetchOpenOrders).toHaveBeenCalledWith(
    'BTC/USDT',
    0,
    100,
    expect.objectContaining({ 'start-date': '1970-00-00', size: 100 }),
  );
});

it('shows how much of a market purchase was filled when its amount is unknown', async () => {
  const api = new HuobiExchangeAPIAdapterImpl(keyOf(ExchangeID.HUOBI));
  api.apiImpl.fetchOpenOrders = async () => [];
  // An explicit `undefined` replaces the default amount of 1 in the spread, so the row must use
  // the filled 2 as its amount.
  const purchase = order('a', { type: 'market', status: 'canceled', amount: undefined });
  api.apiImpl.fetchClosedOrders = async () => [purchase];
  api.apiImpl.fetchOrder = async () => purchase;
  const [row] = await firstValueFrom(api.queryCustomOrdersRestApi('btc', 'usdt'));
  for (const shown of [row, await firstValueFrom(api.queryOrderById('a'))]) {
    expect(shown).toMatchObject({
      state: 'filled',
      exchangeCustomOrder: { amount: 2, filled_amount: 2 },
    });
  }
});

it('fetches the closed orders of Bitfinex two seconds after the open ones', async () => {
  // The fake clock must be installed before the query, or its pause would use a real timer.
  vi.useFakeTimers();
  const api = new BitfinexExchangeAPIAdapterImpl(keyOf(ExchangeID.BITFINEX));
  api.apiImpl.fetchOpenOrders = async () => [order('a')];
  const closed = vi.fn(async () => [order('b')]);
  api.apiImpl.fetchClosedOrders = closed;
  // This promise can't be awaited yet, because it settles only after the clock has been moved.
  const rows = firstValueFrom(api.queryCustomOrdersRestApi('btc', 'usdt'));
  await vi.advanceTimersByTimeAsync(1999);
  expect(closed).not.toHaveBeenCalled();
  await vi.advanceTimersByTimeAsync(1);
  expect((await rows).map(({ id }) => id)).toEqual(['a', 'b']);
});

it('updates the limits of a Huobi pair in the list of symbols', async () => {
  const api = new HuobiExchangeAPIAdapterImpl(keyOf(ExchangeID.HUOBI));
  const market = { symbol: 'BTC/USDT', base: 'BTC', quote: 'USDT' };
  api.apiImpl.fetchMarkets = async () => [market];
  const limits = { amount: { min: 0.1, max: 9 } };
  // `Object.assign` adds the method without a check against the declared type of the client.
  Object.assign(api.apiImpl, { fetchTradingLimits: async () => ({ 'BTC/USDT': { limits } }) });
  const updated = await firstValueFrom(api.getRefreshTradingLimitInfoObservable('btc', 'usdt'));
  // The result must be the very entry in `symbols`, not a copy, so that readers of the list see
  // the new limits.
  expect(updated).toBe(api.symbols?.[0]);
  expect(updated).toHaveProperty('limit.amount', limits.amount);
  await expect(
    firstValueFrom(api.getRefreshTradingLimitInfoObservable('eth', 'usdt')),
  ).rejects.toThrow('has no limits for ETH/USDT');
});

it.each([
  ['yyyy-MM-dd hh:mm:ss', '2019-03-07 09:05:04'],
  ['yy-M-d', '19-3-7'],
  ['S', '12'],
])('formats a date as %s', (pattern, text) => {
  // Months count from 0, so 2 is March. The date is created and formatted in local time, so the
  // time zone of the device doesn't matter.
  expect(formatDate(new Date(2019, 2, 7, 9, 5, 4, 12), pattern)).toBe(text);
});
