/*
 * Checks parsing, ordering and the search hook without a device. The `searchMarket` of the native
 * module is replaced by promises that the tests settle by hand or by rejections, so a test decides
 * when and in which order answers arrive. Searches and answers run inside `act`, so that the
 * hook's state is up to date before `result.current` is read.
 */
import { act, renderHook } from '@testing-library/react';
import { type NativeMarket, NativeModules } from 'react-native';
import { expect, it, test, vi } from 'vitest';
import { readMarketQuery } from './marketQuery';
import { createSearchCompare, sortMarkets } from './searchOrder';
import { useMarketSearch } from './useMarketSearch';

// One comparer is made for all renders, since a new function on each render would make the hook
// sort its results again each time.
vi.mock('./useSearchCompareFn', () => {
  const compare = createSearchCompare([]);
  return { useSearchCompareFn: () => compare };
});

// Each single separator splits, so two spaces leave an empty second part: "BTC  USDT" gives an
// empty quote, and "usdt" becomes the exchange. A fourth part is dropped.
test.each([
  ['  Eth usdt BINANCE ', { base: 'ETH', quote: 'USDT', exchange: 'binance' }],
  ['ada:usdt:binance:x', { base: 'ADA', quote: 'USDT', exchange: 'binance' }],
  ['btc/usdt', { base: 'BTC', quote: 'USDT', exchange: '' }],
  ['BTC  USDT', { base: 'BTC', quote: '', exchange: 'usdt' }],
  ['   ', undefined],
])('parses "%s" as %j', (text, query) => {
  expect(readMarketQuery(text)).toEqual(query);
});

const market = (base: string, exchange = 'okex', quote = 'USDT'): NativeMarket => ({
  base,
  exchange,
  quote,
  fullName: base,
});

it('sorts markets in the same order as Array.sort', () => {
  const coins = ['ETH', 'BTC', 'ADA', '1INCH', 'BTC'];
  const exchanges = ['zzz', 'okex', 'binance', 'aaa'];
  const markets = coins.flatMap((coin) =>
    exchanges.flatMap((exchange) =>
      ['EUR', 'USDT', 'USD'].map((quote) => market(coin, exchange, quote)),
    ),
  );
  // The second BTC makes equal markets, too. `Array.sort` works in place, hence the copy.
  const compare = createSearchCompare(['okex']);
  expect(sortMarkets(markets, compare)).toEqual([...markets].sort(compare));
});

it('shows only results of the last search, without futures and other exchanges', async () => {
  // Holds one resolver per request, in the order of the requests.
  const answers: ((markets: NativeMarket[]) => void)[] = [];
  const search = vi
    .spyOn(NativeModules.NativeUtils, 'searchMarket')
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const { result, rerender } = renderHook(({ exchange }) => useMarketSearch(exchange), {
    initialProps: { exchange: undefined as string | undefined },
  });
  const shown = () => result.current.markets.map(({ base, exchange }) => `${exchange} ${base}`);
  const answer = (index: number, ...markets: NativeMarket[]) =>
    act(async () => answers[index]?.(markets));

  act(() => result.current.search('b'));
  act(() => result.current.search('bt'));
  await answer(1, market('BTC'), market('BTC.SWAP'));
  // The search for "bt" has unsubscribed from this one, so the late answer changes nothing.
  await answer(0, market('BNB'));
  expect(shown()).toEqual(['okex BTC']);

  act(() => result.current.search('btc'));
  // A blank text sends no request, but it still cancels "btc", whose answer has index 2.
  act(() => result.current.search(' '));
  await answer(2, market('BTC'));
  expect(shown()).toEqual([]);

  rerender({ exchange: 'gate.io' });
  expect(search).toHaveBeenLastCalledWith('', '', 'gate.io');
  act(() => result.current.search('eth usdt okex'));
  expect(search).toHaveBeenLastCalledWith('ETH', 'USDT', 'gate.io');
  // Index 3 belongs to the empty search that the new exchange started.
  await answer(4, market('ETH'), market('ETH', 'gate.io'));
  expect(shown()).toEqual(['gate.io ETH']);
});

it('retries the last search until the list of markets can be loaded', async () => {
  vi.useFakeTimers();
  const { NativeUtils } = NativeModules;
  vi.spyOn(NativeUtils, 'queryExchange').mockRejectedValue('offline');
  const search = vi.spyOn(NativeUtils, 'searchMarket').mockRejectedValue('offline');
  const { result } = renderHook(() => useMarketSearch(undefined));
  act(() => result.current.search('b'));
  // Replaces the search for "b", so that only ETH is found once requests succeed.
  act(() => result.current.search('eth'));
  await act(() => vi.advanceTimersByTimeAsync(5000));
  expect(result.current).toMatchObject({ markets: [], isListLoaded: false });
  search.mockImplementation(async (base) => [market(base)]);
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(result.current).toMatchObject({ markets: [{ base: 'ETH' }], isListLoaded: true });
});
