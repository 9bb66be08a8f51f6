/*
 * Checks how prices reach the cards of the bot list. In most tests a Subject plays the price
 * service: the test pushes batches of tickers into it, moves the fake clock and reads the map that
 * comes first in the hook's result. One test passes such a map to cardPrices directly, and the
 * last one answers single requests instead of a stream.
 */
import type { PairOfMarket, Ticker, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { act, renderHook } from '@testing-library/react';
import { of, Subject } from 'rxjs';
import { beforeEach, expect, test, vi } from 'vitest';
import { botOf } from '../__fixtures__/bots';
import { cardPrices } from './cardPrices';
import {
  type OrderSection,
  useBotOrdersTickerRest,
  useBotOrdersTickerWebsocket,
} from './cardTickerHooks';
import { botOrderTickerKey } from './cardTickers';

/**
 * `receivedAt` comes from the fake clock, so a ticker that is built once grows old while a test
 * advances the timers, and one that is built for each batch stays fresh.
 */
const tickerOf = (exchange: string, base: string, latest: number): Ticker => ({
  exchange,
  symbol: `${base}/USDT`,
  base,
  quote: 'USDT',
  latest,
  prev24HPrice: latest,
  high: latest,
  low: latest,
  baseVol: 1,
  quoteVol: 1,
  receivedAt: Date.now(),
});
const sectionsOf = (...data: OrderSection['data']): OrderSection[] => [{ title: '', data }];
const onKucoin = botOf('grid_v3', {}, { exchange: 'kucoin' });
const onOperator = botOf('grid_v3', {}, { kv_order_id: 'second' });

beforeEach(() => {
  vi.useFakeTimers();
});

test('the cards receive all prices, at most once a second', () => {
  const prices = new Subject<Ticker[]>();
  const subscribe = vi.fn(() => prices);
  const sections = sectionsOf(onKucoin, onOperator);
  const { result } = renderHook(() =>
    useBotOrdersTickerWebsocket('kucoin', sections, subscribe, true),
  );
  const latest = () => [...result.current[0].values()].map((ticker) => ticker.latest);
  // Each batch contains the tickers of one exchange only.
  act(() => prices.next([tickerOf('quilmo.v2', 'BTC', 1), tickerOf('quilmo.v2', 'ETH', 5)]));
  act(() => prices.next([tickerOf('kucoin', 'BTC', 2)]));
  act(() => prices.next([tickerOf('quilmo.v2', 'BTC', 3)]));
  // The first batch passes at once, and the next two wait until the second is over. No card needs
  // ETH, so its price 5 is left out.
  expect(latest()).toEqual([1]);
  act(() => vi.advanceTimersByTime(1000));
  // The wait keeps the newest price of each pair: BTC goes from 1 to 3 on quilmo.v2, and kucoin's
  // 2 isn't lost although a batch of another exchange followed it.
  expect(latest()).toEqual([3, 2]);
});

test('the cards stay as they are while only prices of other pairs change', () => {
  const prices = new Subject<Ticker[]>();
  const subscribe = () => prices;
  const sections = sectionsOf(onKucoin);
  const { result } = renderHook(() =>
    useBotOrdersTickerWebsocket('kucoin', sections, subscribe, true),
  );
  // Each batch repeats the last tickers of the pairs without a new price.
  const batch = [tickerOf('kucoin', 'BTC', 1)];
  act(() => prices.next(batch));
  const [tickers] = result.current;
  expect(tickers.size).toBe(1);
  act(() => vi.advanceTimersByTime(2000));
  act(() => prices.next(batch));
  // `toBe` asks for the same map, not an equal one: useRowFeed compares maps by reference and
  // would take a copy for new prices.
  expect(result.current[0]).toBe(tickers);
});

test('a card loses the price of a pair that the service no longer sends', () => {
  const prices = new Subject<Ticker[]>();
  const subscribe = () => prices;
  const sections = sectionsOf(onKucoin, onOperator);
  const { result } = renderHook(() =>
    useBotOrdersTickerWebsocket('kucoin', sections, subscribe, true),
  );
  const shown = () => [...result.current[0].values()].map(({ exchange }) => exchange);
  const lastTicker = tickerOf('kucoin', 'BTC', 2);
  const receive = () => act(() => prices.next([lastTicker, tickerOf('quilmo.v2', 'BTC', 1)]));
  for (let second = 0; second < 9; second += 1) {
    receive();
    act(() => vi.advanceTimersByTime(1000));
  }
  expect(shown()).toEqual(['kucoin', 'quilmo.v2']);
  // `lastTicker` keeps its first `receivedAt`. After nine rounds it is 9 s old and still shown;
  // these four rounds make it 13 s old, and by then it must be gone, although every batch still
  // contains it.
  for (let second = 0; second < 4; second += 1) {
    receive();
    act(() => vi.advanceTimersByTime(1000));
  }
  expect(shown()).toEqual(['quilmo.v2']);
});

test('a card uses the price of its own exchange', () => {
  const tickers = [
    tickerOf('okex', 'BTC', 1),
    tickerOf('kucoin', 'BTC', 2),
    tickerOf('kucoin', 'ETH', 3),
    tickerOf('okex', 'ETH', 4),
  ];
  const prices = new Map(
    tickers.map((ticker) => [botOrderTickerKey(ticker.exchange, ticker.base, 'USDT'), ticker]),
  );
  const basket = botOf('smart_rebalance', {}, { exchange: 'kucoin' });
  expect(cardPrices(onKucoin, prices, 'okex').ticker?.latest).toBe(2);
  expect(cardPrices(basket, prices, 'okex').basesTicker?.map(({ latest }) => latest)).toEqual([
    2, 3,
  ]);
});

test('the pairs of all legs are subscribed while the page is focused', () => {
  const subscribe = vi.fn((_pairs: readonly PairOfMarket[]) => new Subject<Ticker[]>());
  const bots = [botOf('cm_fsa'), botOf('smart_rebalance'), botOf('stop_limit_pro'), onKucoin];
  const { rerender } = renderHook(
    ({ isFocused, data }) =>
      useBotOrdersTickerWebsocket('okex', sectionsOf(...data), subscribe, isFocused),
    { initialProps: { isFocused: false, data: bots } },
  );
  expect(subscribe).not.toHaveBeenCalled();
  // Only one bot is left when the page gets the focus, yet the pairs of the earlier bots are
  // expected, too: the hook collects pairs even while it isn't subscribed.
  rerender({ isFocused: true, data: [onKucoin] });
  const subscribedPairs = subscribe.mock.calls
    .at(-1)?.[0]
    .map(({ market, base, quote }) => `${market} ${base}/${quote}`);
  // No bot here is created with okex: that pair comes from the page's market, the first argument
  // of the hook.
  expect(subscribedPairs).toEqual([
    'quilmo.v2 BTC/USDT',
    'quilmo.binance.swap BTC.SWAP/USDT',
    'quilmo.v2 ETH/USDT',
    'quilmo.v2 USDT/USDT',
    'okex BTC/USDT',
    'kucoin BTC/USDT',
  ]);
  expect(subscribe).toHaveBeenCalledTimes(1);
});

test('the prices of finished bots are requested until they arrive', () => {
  const row = { exchange: 'quilmo.v2', base: 'BTC', quote: 'USDT', latest: 1, priceChange: 0 };
  // Two empty answers lead to new requests. The third has a row without a base, which must not
  // hide the complete row behind it.
  const answers = [[], [], [{ ...row, base: undefined }, row]];
  const queryTickerWithSymbolList = vi.fn(() => of(answers.shift() ?? []));
  const api = { queryTickerWithSymbolList } as unknown as TradeAPIImpl;
  const finished = [{ title: '', data: [botOf('aip', {}, { status: 'canceled' })] }];
  const { result } = renderHook(() => useBotOrdersTickerRest(api, '', finished, true));
  act(() => vi.advanceTimersByTime(60_000));
  expect([...result.current[0].values()]).toMatchObject([{ latest: 1 }]);
  expect(queryTickerWithSymbolList).toHaveBeenCalledTimes(3);
});
