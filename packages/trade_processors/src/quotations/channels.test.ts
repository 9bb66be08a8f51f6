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
// The library keeps the first adapter that it gets.
installHostServices({ instanceLocalStorage: () => memoryStorage(stored) });

let sent: unknown[];
const send = (_channel: string, list: unknown) => sent.push(list);
const settled = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  sent = [];
  stored.clear();
});

const pair = (market: string, base = '', quote = base && 'USDT') => ({ market, base, quote });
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

  it('tell the service of the first and of the last who wants a pair', () => {
    pool.addSubscribePair([pair('okex', 'BTC')]);
    pool.addSubscribePair([pair('okex', 'BTC')]);
    pool.removeSubscribePair([pair('okex', 'BTC'), pair('okex', 'ETH')]);
    expect(sent).toEqual([[entry('okex', 'BTC')]]);
    pool.removeSubscribePair([pair('okex', 'BTC')]);
    expect(sent.slice(1)).toEqual([[]]);
  });

  it('add a whole market alone, and keep it in every list after that', () => {
    pool.addSubscribePair([pair('okex', 'BTC')]);
    pool.addSubscribePair([pair('kraken')]);
    pool.addSubscribePair([pair('okex', 'ETH')]);
    expect(sent.slice(1)).toEqual([
      [{ exchange: 'kraken' }],
      [entry('okex', 'BTC'), entry('kraken'), entry('okex', 'ETH')],
    ]);
  });

  it("name what is left when a pair goes, the operator's whole market in both of its forms", () => {
    pool.addSubscribePair([pair('okex', 'BTC'), pair('okex', 'ETH')]);
    pool.addSubscribePair([pair('quilmo.v2')]);
    pool.removeSubscribePair([pair('okex', 'BTC')]);
    expect(sent.slice(1)).toEqual([
      [{ exchange: 'quilmo.v2' }],
      [{ exchange: 'quilmo.v2' }, entry('okex', 'ETH'), entry('quilmo.v2')],
    ]);
  });
});

const tick = (e: string, b: string, p: number | string, more: Partial<TickerPush> = {}) => ({
  ...{ e, n: b, b, q: 'USDT', p, u: p, c: 0.1, h: 1, l: 1, v: 1, w: 1 },
  ...more,
});

describe('tickers', () => {
  let channel: TickerWebsocket;
  beforeEach(() => {
    channel = new TickerWebsocket({}, send);
  });

  it('tell which way a price has moved last, and where it stood a day ago', () => {
    const seen: unknown[] = [];
    channel.getTickerObservableByPair('okex', 'BTC', 'USDT').subscribe((ticker) => {
      seen.push([ticker.latest, ticker.prePrice, ticker.isPriceUp, ticker.prev24HPrice]);
    });
    for (const price of ['110', 110, 100, 100, 120]) {
      channel.handleTickerData([tick('okex', 'BTC', price), tick('okex', 'ETH', 7)]);
    }
    expect(seen).toEqual([
      [110, undefined, true, 99],
      [110, 110, true, 99],
      [100, 110, false, 90],
      [100, 100, false, 90],
      [120, 100, true, 108],
    ]);
  });

  it('keep their last price when a push brings none', () => {
    for (const price of [5, '', 'none', 0]) channel.handleTickerData([tick('okex', 'BTC', price)]);
    expect(channel.OtherDataCache.getTicker('okex', 'BTC/USDT')?.latest).toBe(5);
  });

  it('of a list of pairs come apart for each of the two caches, those at hand at once', () => {
    channel.handleTickerData([tick('okex', 'BTC', 1), tick('quilmo.v2', 'BTC', 2)]);
    const seen: unknown[] = [];
    channel
      .getTickerObservableBatch([
        pair('okex', 'ETH'),
        pair('okex', 'BTC'),
        pair('quilmo.v2', 'BTC'),
      ])
      .subscribe((tickers) => seen.push(tickers.map(({ latest }) => latest)));
    channel.handleTickerData([tick('okex', 'ETH', 3)]);
    expect(seen).toEqual([[2], [1], [3, 1]]);
  });

  it('of the last run fill the gaps, and are kept for the next', async () => {
    const whole = channel.getTickerObservable('quilmo.v2').subscribe();
    channel.handleTickerData([tick('quilmo.v2', 'BTC', 1), tick('quilmo.v2', 'ETH', 2)]);
    whole.unsubscribe();
    await settled();
    const next = new TickerWebsocket({}, send);
    next.initTickerCachePrepare();
    next.handleTickerData([tick('quilmo.v2', 'BTC', 9)]);
    await settled();
    expect(next.quilmoV2SpotDataCache.getTicker('quilmo.v2', 'BTC/USDT')?.latest).toBe(9);
    expect(next.quilmoV2SpotDataCache.getTicker('quilmo.v2', 'ETH/USDT')?.latest).toBe(2);
  });
});

describe('trades', () => {
  const trade = (t: number, b = 'BTC') => ({ b, q: 'USDT', d: 'buy', t, p: '1', a: 2 });

  it('stand newest first, at most so many, and only those of the pair', () => {
    const channel = new TradesWebSocket({}, send);
    const seen: unknown[] = [];
    channel
      .getTradesObservable('okex', 'BTC', 'USDT', 3)
      .subscribe((trades) => seen.push(trades.map(({ timestamp }) => timestamp)));
    channel.handleTradeData([trade(5), trade(8), trade(7), trade(6)]);
    channel.handleTradeData([trade(4), trade(9, 'ETH'), { ...trade(10), e: 'kraken' }]);
    // A subscription to another pair clears the list.
    channel.getTradesObservable('okex', 'ETH', 'USDT').subscribe().unsubscribe();
    expect(seen).toEqual([[8, 7, 6], [4, 8], []]);
  });
});

it('hands the first order book of a push to those who want it', () => {
  const channel = new OrderBookWebSocket({}, send);
  const seen: unknown[] = [];
  channel.getOrderBookObservable('okex', 'BTC', 'USDT').subscribe((book) => seen.push(book));
  const book = { e: 'okex', b: 'BTC', q: 'USDT', d: [['1.5', '2'] as [string, string]], a: null };
  channel.handleOrderBookData([{ ...book, q: 'EUR' }]);
  channel.handleOrderBookData([{ ...book, e: 'kraken' }, book]);
  channel.handleOrderBookData([null]);
  channel.handleOrderBookData([book]);
  expect(seen).toEqual([{ ...pair('okex', 'BTC'), bids: [{ price: 1.5, quantity: 2 }], asks: [] }]);
});

it('gives mark prices by pair, and K-lines by pair and interval', () => {
  const seen: unknown[] = [];
  const marks = new MarkPriceWebSocket({}, send);
  marks
    .getMarkPriceObservable('okex', 'BTC', 'USDT')
    .subscribe((mark) => seen.push(mark?.price ?? 'none'));
  const mark = { e: 'okex', b: 'BTC', q: 'USDT', p: 5, i: 5, r: 0 };
  marks.handleMarkPriceData([{ ...mark, b: 'ETH' }]);
  marks.handleMarkPriceData([mark]);

  const bars = new KlineWebSocket({}, send);
  bars.getKlineObservable('okex', 'BTC', 'USDT', '1h').subscribe((items) => seen.push(items));
  const bar = { e: 'okex', b: 'BTC', q: 'USDT', i: '1h', c: 1 };
  bars.handleKlineData([{ ...bar, i: '1d' }]);
  bars.handleKlineData([bar]);
  expect(seen).toEqual(['none', 5, [bar]]);
  expect(sent.at(-1)).toEqual([{ ...entry('okex', 'BTC'), interval: '1h' }]);
});
