/*
 * Checks the subscription pool and the channel classes without a connection. A fake `send` records
 * each list that would go to the service, while the tests pass pushes straight to the handlers and
 * compare what the observables emit. The recorded lists and the in-memory storage are shared by
 * the tests and emptied before each one. The host services are installed while the module loads,
 * because a ticker channel reads the product type from them as soon as it is constructed.
 */
import {
  installHostServices,
  memoryStorage,
} from '@kestrelvane/trade_lib/src/__fixtures__/hostServices';
import { beforeEach, describe, expect, it } from 'vitest';
import { KlineWebSocket } from './KlineWebSocket';
import { MarkPriceWebSocket } from './MarkPriceWebSocket';
import { OrderBookWebSocket } from './OrderBookWebSocket';
import { SubsPairMgr } from './SubsPairMgr';
import { TickerWebsocket } from './TickerWebsocket';
import { TradesWebSocket } from './TradesWebSocket';
import type { TickerPush } from './tickerPushes';

const stored = new Map<string, string>();
// The storage is installed once for all tests, since the library keeps the first adapter that it
// gets.
installHostServices({ instanceLocalStorage: () => memoryStorage(stored) });

let sent: unknown[];
/**
 * Looks up `sent` on each call, so it writes to the new array that `beforeEach` assigns.
 */
const send = (_channel: string, list: unknown) => sent.push(list);
/**
 * Resolves in a later timer task, after the promise callbacks that are already queued, so that
 * tickers have been stored or read by then.
 */
const waitForStorage = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  sent = [];
  // The map is cleared, not replaced, because the installed storage keeps working on this same
  // object.
  stored.clear();
});

/**
 * Without a base, the quote is empty too, which the pool treats as a whole market:
 * `pair('kraken')` has only a market, and `pair('okex', 'BTC')` is BTC/USDT.
 */
const pair = (market: string, base = '', quote = base && 'USDT') => ({ market, base, quote });
/**
 * The form in which the pool lists a subscription. A whole market has its own id as base and
 * quote, so `entry('kraken')` contains 'kraken' three times.
 */
const entry = (
  exchange: string,
  base = exchange,
  quote = base === exchange ? exchange : 'USDT',
) => ({
  base,
  quote,
  exchange,
  interval: '',
});

describe('subscriptions', () => {
  let pool: SubsPairMgr;
  beforeEach(() => {
    pool = new SubsPairMgr('tickers.price', send);
  });

  // The second subscriber raises the count to 2 and sends nothing. The first removal lowers it to
  // 1 and skips ETH, which was never added. Only the last removal reaches 0 and sends the list,
  // which is then empty.
  it('are sent for the first subscriber of a pair, and removed after the last one', () => {
    pool.addSubscribePair([pair('okex', 'BTC')]);
    pool.addSubscribePair([pair('okex', 'BTC')]);
    pool.removeSubscribePair([pair('okex', 'BTC'), pair('okex', 'ETH')]);
    expect(sent).toEqual([[entry('okex', 'BTC')]]);
    pool.removeSubscribePair([pair('okex', 'BTC')]);
    expect(sent.slice(1)).toEqual([[]]);
  });

  it('send a new whole market alone, and repeat it in each later list', () => {
    pool.addSubscribePair([pair('okex', 'BTC')]);
    pool.addSubscribePair([pair('kraken')]);
    pool.addSubscribePair([pair('okex', 'ETH')]);
    expect(sent.slice(1)).toEqual([
      [{ exchange: 'kraken' }],
      [entry('okex', 'BTC'), entry('kraken'), entry('okex', 'ETH')],
    ]);
  });

  it("list the remaining pairs after a removal, and the operator's whole market in both of its forms", () => {
    pool.addSubscribePair([pair('okex', 'BTC'), pair('okex', 'ETH')]);
    pool.addSubscribePair([pair('quilmo.v2')]);
    pool.removeSubscribePair([pair('okex', 'BTC')]);
    expect(sent.slice(1)).toEqual([
      [{ exchange: 'quilmo.v2' }],
      [{ exchange: 'quilmo.v2' }, entry('okex', 'ETH'), entry('quilmo.v2')],
    ]);
  });
});

/**
 * The tests below expect a price of a day ago of `p * (1 - c)`: with `c` at 0.1, 110 gives 99.
 */
const tick = (e: string, b: string, p: number | string, more: Partial<TickerPush> = {}) => ({
  ...{ e, n: b, b, q: 'USDT', p, u: p, c: 0.1, h: 1, l: 1, v: 1, w: 1 },
  ...more,
});

describe('tickers', () => {
  let channel: TickerWebsocket;
  beforeEach(() => {
    channel = new TickerWebsocket({}, send);
  });

  it('contain the direction of the last price change and the price of a day ago', () => {
    const received: unknown[] = [];
    channel.getTickerObservableByPair('okex', 'BTC', 'USDT').subscribe((ticker) => {
      received.push([ticker.latest, ticker.prePrice, ticker.isPriceUp, ticker.prev24HPrice]);
    });
    for (const price of ['110', 110, 100, 100, 120]) {
      // Both tickers are in one push, after which the cache emits once. That is why each round
      // adds a single entry to `received`.
      channel.handleTickerData([tick('okex', 'BTC', price), tick('okex', 'ETH', 7)]);
    }
    // The first ticker has no previous price and counts as up. An equal price keeps the earlier
    // direction: up for the second 110, down for the second 100.
    expect(received).toEqual([
      [110, undefined, true, 99],
      [110, 110, true, 99],
      [100, 110, false, 90],
      [100, 100, false, 90],
      [120, 100, true, 108],
    ]);
  });

  it('keep their last price when a push has none', () => {
    for (const price of [5, '', 'none', 0]) channel.handleTickerData([tick('okex', 'BTC', price)]);
    expect(channel.OtherDataCache.getTicker('okex', 'BTC/USDT')?.latest).toBe(5);
  });

  it('of several pairs are emitted separately for each cache, and cached ones at once', () => {
    channel.handleTickerData([tick('okex', 'BTC', 1), tick('quilmo.v2', 'BTC', 2)]);
    const received: unknown[] = [];
    channel
      .getTickerObservableBatch([
        pair('okex', 'ETH'),
        pair('okex', 'BTC'),
        pair('quilmo.v2', 'BTC'),
      ])
      .subscribe((tickers) => received.push(tickers.map(({ latest }) => latest)));
    channel.handleTickerData([tick('okex', 'ETH', 3)]);
    // Each cache emits its current map on subscription, the spot one first. The later push changes
    // only the other cache, whose list follows the order of the requested pairs: ETH at 3, then
    // BTC at 1.
    expect(received).toEqual([[2], [1], [3, 1]]);
  });

  it('of the last run are restored where there is no live ticker', async () => {
    const whole = channel.getTickerObservable('quilmo.v2').subscribe();
    // Both tickers come in one push, because this subscription stores the cache only once, at the
    // first emission with live data.
    channel.handleTickerData([tick('quilmo.v2', 'BTC', 1), tick('quilmo.v2', 'ETH', 2)]);
    whole.unsubscribe();
    await waitForStorage();
    const next = new TickerWebsocket({}, send);
    next.initTickerCachePrepare();
    // Arrives while the stored tickers are still being read. The restored price 1 must not replace
    // this 9, whereas ETH has no live ticker and gets its stored 2.
    next.handleTickerData([tick('quilmo.v2', 'BTC', 9)]);
    await waitForStorage();
    expect(next.quilmoV2SpotDataCache.getTicker('quilmo.v2', 'BTC/USDT')?.latest).toBe(9);
    expect(next.quilmoV2SpotDataCache.getTicker('quilmo.v2', 'ETH/USDT')?.latest).toBe(2);
  });
});

describe('trades', () => {
  // Has no exchange id, so the channel accepts it without looking for a subscription.
  const trade = (t: number, b = 'BTC') => ({ b, q: 'USDT', d: 'buy', t, p: '1', a: 2 });

  it('are listed newest first, up to the maximum, and only for the subscribed pair', () => {
    const channel = new TradesWebSocket({}, send);
    const received: unknown[] = [];
    channel
      .getTradesObservable('okex', 'BTC', 'USDT', 3)
      .subscribe((trades) => received.push(trades.map(({ timestamp }) => timestamp)));
    channel.handleTradeData([trade(5), trade(8), trade(7), trade(6)]);
    channel.handleTradeData([trade(4), trade(9, 'ETH'), { ...trade(10), e: 'kraken' }]);
    // A subscription to another pair clears the list of trades.
    channel.getTradesObservable('okex', 'ETH', 'USDT').subscribe().unsubscribe();
    // The first push is cut to three trades, which drops 5. In the second, the kraken trade has no
    // subscriber, and the list becomes ETH 9, then 4 and 8. ETH takes up a place before the pair's
    // filter hides it, and 4 precedes 8 because only the pushed trades are sorted.
    expect(received).toEqual([[8, 7, 6], [4, 8], []]);
  });

  it('are listed once, although the service repeats the latest ones after a reconnect', () => {
    const channel = new TradesWebSocket({}, send);
    const received: unknown[] = [];
    channel
      .getTradesObservable('okex', 'BTC', 'USDT')
      .subscribe((trades) => received.push(trades.map(({ timestamp }) => timestamp)));
    channel.handleTradeData([trade(5), trade(6), trade(6)]);
    channel.handleTradeData([trade(5), trade(6), trade(6), trade(7)]);
    // Equal trades within one push are all kept, so 6 appears twice. The second push replaces the
    // listed trades with the same values instead of adding to them.
    expect(received).toEqual([
      [6, 6, 5],
      [7, 6, 6, 5],
    ]);
  });
});

it('emits the first order book of a push to the subscribers of its pair', () => {
  const channel = new OrderBookWebSocket({}, send);
  const received: unknown[] = [];
  channel.getOrderBookObservable('okex', 'BTC', 'USDT').subscribe((book) => received.push(book));
  const book = { e: 'okex', b: 'BTC', q: 'USDT', d: [['1.5', '2'] as [string, string]], a: null };
  channel.handleOrderBookData([{ ...book, q: 'EUR' }]);
  // The book of the subscribed pair comes second here, so nothing is emitted for it. Only the last
  // push leads to the one expected entry.
  channel.handleOrderBookData([{ ...book, e: 'kraken' }, book]);
  channel.handleOrderBookData([null]);
  channel.handleOrderBookData([book]);
  expect(received).toEqual([
    { ...pair('okex', 'BTC'), bids: [{ price: 1.5, quantity: 2 }], asks: [] },
  ]);
});

it('gives mark prices by pair, and K-lines by pair and interval', () => {
  const received: unknown[] = [];
  const marks = new MarkPriceWebSocket({}, send);
  marks
    .getMarkPriceObservable('okex', 'BTC', 'USDT')
    .subscribe((mark) => received.push(mark?.price ?? 'none'));
  const mark = { e: 'okex', b: 'BTC', q: 'USDT', p: 5, i: 5, r: 0 };
  marks.handleMarkPriceData([{ ...mark, b: 'ETH' }]);
  marks.handleMarkPriceData([mark]);

  const bars = new KlineWebSocket({}, send);
  bars.getKlineObservable('okex', 'BTC', 'USDT', '1h').subscribe((items) => received.push(items));
  const bar = { e: 'okex', b: 'BTC', q: 'USDT', i: '1h', c: 1 };
  bars.handleKlineData([{ ...bar, i: '1d' }]);
  bars.handleKlineData([bar]);
  // 'none' stands for an emission without a mark price. Neither the price of ETH nor the bar with
  // the interval '1d' may appear.
  expect(received).toEqual(['none', 5, [bar]]);
  expect(sent.at(-1)).toEqual([{ ...entry('okex', 'BTC'), interval: '1h' }]);
});
