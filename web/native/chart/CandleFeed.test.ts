/*
 * Tests the candle feed together with the real chart library, on a simulated canvas and with a
 * fake clock. Before each test, a new chart gets a new feed as its loader. `show` then makes the
 * chart ask for candles, `query` answers from the fake clock, and `settle` lets the answer arrive.
 * The tests judge the result by the chart's own list, the reported states and the number of
 * queries.
 */
import { markRefusal } from '@kestrelvane/trade_lib/src/errors/refusal';
import { type Chart, dispose, init } from 'klinecharts';
import { defer, delay, of, Subject, throwError } from 'rxjs';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { Interval } from '../../../src/device/chartTypes';
import { simulateCanvas } from './__fixtures__/simulateCanvas';
import { CandleFeed, type FeedState } from './CandleFeed';
import type { Candle, Pair } from './queryCandles';

const MINUTE = 60_000;
/**
 * Lies half a minute into a candle: the current one began at `START - 30_000`, and the next begins
 * at `START + 30_000`.
 */
const START = Date.UTC(2026, 0, 5, 12, 0, 30);
const BTC = { exchange: 'binance', base: 'BTC', quote: 'USDT' };
const ETH = { ...BTC, base: 'ETH' };
const minutes = { interval: Interval.minute, candleMs: MINUTE };

/** How far the clock of the phone is behind that of the service. */
let clockDelay = 0;

/** The service's response: one candle for each minute, with slowly rising prices. */
const priceAt = (timestamp: number) => 100 + (timestamp - START) / MINUTE / 1000;
const candlesBetween = (from: number, to: number): Candle[] => {
  const first = Math.ceil(from / MINUTE) * MINUTE;
  // The feed asks for candles up to a day ahead, so the service's clock sets the end here.
  const last = Math.min(to, Date.now() + clockDelay);
  return Array.from(
    { length: Math.max(Math.floor((last - first) / MINUTE) + 1, 0) },
    (_, index) => {
      const timestamp = first + index * MINUTE;
      const price = priceAt(timestamp);
      return { timestamp, open: price, high: price, low: price, close: price, volume: 7 };
    },
  );
};

const query = vi.fn((_pair: Pair, _interval: Interval, from: number, to: number) =>
  of(candlesBetween(from, to)),
);

let chart: Chart;
let feed: CandleFeed;
let states: FeedState[];

/** Selects a pair in the same way as `KlineChart`. */
function show(pair: Pair, price?: number) {
  // The feed comes first: it must know the pair when the chart asks for candles, and `select`
  // drops any request queued before it.
  feed.select({ pair, span: minutes }, price);
  chart.setPeriod({ type: 'minute', span: 1 });
  chart.setSymbol({ ticker: '' });
}

/**
 * No time passes, but the microtask in which the feed answers the chart gets its turn.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);
/**
 * Counts back from the end: `newest(2)` is the third-last candle.
 */
const newest = (before = 0) => chart.getDataList().at(-1 - before) as Candle;

beforeEach(() => {
  vi.useFakeTimers({ now: START });
  clockDelay = 0;
  simulateCanvas();
  chart = init(document.createElement('div')) as Chart;
  states = [];
  feed = new CandleFeed({
    query,
    onState: (state) => states.push(state),
    onRevised: () => chart.resetData(),
    onLoaded: () => {},
    onNewest: () => {},
  });
  chart.setDataLoader(feed.loader);
});
afterEach(() => {
  feed.end();
  dispose(chart);
  vi.restoreAllMocks();
  query.mockClear();
});

it('shows a new price within half a second, and begins a new candle with each interval', async () => {
  show(BTC);
  await settle();
  // The first price is drawn at once. The other three come within 450 ms of it and share one
  // timer, which draws the latest, 100.5.
  for (const price of [101, 99, 102, 100.5]) feed.setPrice(price);
  await vi.advanceTimersByTimeAsync(500);
  expect(newest()).toMatchObject({ timestamp: START - 30_000, close: 100.5 });

  await vi.advanceTimersByTimeAsync(30_000);
  feed.setPrice(103);
  await vi.advanceTimersByTimeAsync(500);
  expect(newest()).toMatchObject({ timestamp: START + 30_000, close: 103, high: 103 });
});

it('shows the newest candles on a phone whose clock is slow', async () => {
  clockDelay = 60 * MINUTE;
  show(BTC);
  await settle();
  expect(newest().timestamp).toBe(START + clockDelay - 30_000);
  // The service's clock now says 13:02:30, so the newest candle is that of 13:02:00, and the one
  // two places before it that of 13:00:00.
  await vi.advanceTimersByTimeAsync(2 * MINUTE);
  feed.setPrice(101);
  await settle();
  expect(newest()).toMatchObject({ timestamp: START + clockDelay + 90_000, close: 101 });
  expect(newest(2).close).toBe(priceAt(START + clockDelay - 30_000));
});

it('goes on after the clock was set back', async () => {
  show(BTC);
  await settle();
  feed.setPrice(101);
  // The last drawing now lies an hour in the future. The feed waits 450 ms at most all the same,
  // and treats the jump like a silence, which causes the one request.
  vi.setSystemTime(Date.now() - 60 * MINUTE);
  query.mockClear();
  feed.setPrice(102);
  await vi.advanceTimersByTimeAsync(500);
  expect(newest().close).toBe(102);
  expect(query).toHaveBeenCalledOnce();
});

it('loads the candles missed while no prices came, and corrects the last one before', async () => {
  show(BTC);
  await settle();
  feed.setPrice(150);
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  feed.setPrice(101);
  await vi.advanceTimersByTimeAsync(1000);
  const missed = chart.getDataList().slice(-6);
  // Numbers the candles by minute, with 0 for the one that was current at the start. A gap or a
  // duplicate would break the row.
  expect(missed.map(({ timestamp }) => (timestamp - START + 30_000) / MINUTE)).toEqual([
    0, 1, 2, 3, 4, 5,
  ]);
  // The service's values replace the live price of 150, in the high too.
  expect(missed[0]).toMatchObject({
    close: priceAt(START - 30_000),
    high: priceAt(START - 30_000),
  });
  // The newest candle combines both sources: the close is the live price, the volume comes from
  // the service.
  expect(newest()).toMatchObject({ close: 101, volume: 7 });
});

it('never shows candles or prices of the previous pair', async () => {
  const late = new Subject<Candle[]>();
  query.mockReturnValueOnce(late);
  show(BTC);
  await settle();
  // Selects the next pair with a stored price, which may be days old on a phone.
  show(ETH, 77);
  // Equals the stored price, so the feed ignores it, and the newest candle keeps the service's
  // close.
  feed.setPrice(77);
  await settle();
  late.next([{ timestamp: START, open: 1, high: 1, low: 1, close: 1, volume: 1 }]);
  await vi.advanceTimersByTimeAsync(1000);
  expect(newest()).toMatchObject({ close: priceAt(START - 30_000) });
  expect(states).toEqual(['loading', 'loading', 'ready']);
});

it.each<[string, () => unknown]>([
  ['missed candles', () => vi.advanceTimersByTimeAsync(4000)],
  ['older candles', () => chart.scrollToDataIndex(0)],
])('ignores a late response with %s of the previous pair', async (_, startRequest) => {
  show(BTC);
  await settle();
  const late = new Subject<Candle[]>();
  query.mockReturnValueOnce(late);
  await startRequest();
  // Without an open request, the test would pass without checking anything.
  expect(late.observed).toBe(true);
  show(ETH);
  await settle();
  const bitcoins = candlesBetween(START - 600 * MINUTE, START);
  // A close of 1 marks these candles, because the service's own prices stay near 100.
  late.next(bitcoins.map((candle) => ({ ...candle, close: 1 })));
  await vi.advanceTimersByTimeAsync(1000);
  expect(chart.getDataList().filter(({ close }) => close === 1)).toHaveLength(0);
});

it('corrects the newest candle although the price stays as it was when the pair was selected', async () => {
  show(BTC, 77);
  feed.setPrice(77);
  await settle();
  const outdated = newest();
  expect(outdated.close).not.toBe(77);
  query.mockClear().mockReturnValue(throwError(() => 'down'));
  // The requests follow after 3, 6, 12 and 24 seconds, then every 30: 22 in ten minutes.
  await vi.advanceTimersByTimeAsync(10 * MINUTE);
  // The longer the service is down, the less often the quiet coin's candles are requested.
  expect(query.mock.calls.length).toBeLessThan(30);
  query.mockReturnValue(of([{ ...outdated, close: 77 }]));
  await vi.advanceTimersByTimeAsync(MINUTE);
  expect(newest().close).toBe(77);
  query.mockClear();
  // After a success, no timer is set again, and without a live price nothing else starts a
  // refresh.
  await vi.advanceTimersByTimeAsync(10 * MINUTE);
  expect(query).not.toHaveBeenCalled();
});

it('repeats a rejected request at growing intervals, and shows no network error', async () => {
  query.mockReturnValue(throwError(() => markRefusal({ code: -1, message: 'no such pair' })));
  show(BTC);
  // The pauses grow from 2 seconds to 256 and then stay at 300, which makes about 19 requests in
  // an hour.
  await vi.advanceTimersByTimeAsync(60 * MINUTE);
  expect(query.mock.calls.length).toBeLessThan(25);
  expect(new Set(states)).toEqual(new Set(['loading', 'empty']));

  query.mockImplementation((_pair, _interval, from, to) => of(candlesBetween(from, to)));
  // Covers the longest pause, so one more attempt is certain. The newest candle may then be up to
  // five minutes older than at that attempt, plus its own minute.
  await vi.advanceTimersByTimeAsync(5 * MINUTE);
  expect(states.at(-1)).toBe('ready');
  expect(Date.now() - newest().timestamp).toBeLessThan(6 * MINUTE);
});

it('repeats the request until the service responds, and reports the failure', async () => {
  query.mockReturnValueOnce(throwError(() => 'down')).mockReturnValueOnce(throwError(() => 'down'));
  show(BTC);
  await vi.advanceTimersByTimeAsync(4000);
  expect(states).toEqual(['loading', 'failing', 'failing', 'ready']);
  expect(newest()).toBeTruthy();
});

it('loads older candles at the next scroll when a request for them has failed', async () => {
  show(BTC);
  await settle();
  const { length } = chart.getDataList();
  query.mockReturnValueOnce(throwError(() => 'down'));
  chart.scrollToDataIndex(0);
  await settle();
  expect(chart.getDataList()).toHaveLength(length);
  chart.scrollToDataIndex(0);
  await settle();
  expect(chart.getDataList().length).toBeGreaterThan(length);
});

it('loads candles from before a long pause of the exchange, up to a limit', async () => {
  // The pause of 800 minutes is longer than a page of 500. The third page, from about 1200 to 700
  // minutes before the start, is therefore empty, and the feed asks for everything back to its
  // limit of 5000 minutes.
  const pauseStart = START - 1500 * MINUTE;
  const pauseEnd = START - 700 * MINUTE;
  query.mockImplementation((_pair, _interval, from, to) =>
    defer(() =>
      of(
        candlesBetween(from, to).filter(
          ({ timestamp }) => timestamp < pauseStart || timestamp > pauseEnd,
        ),
      ),
    ).pipe(delay(10)),
  );
  show(BTC);
  // Each round leaves time for the delayed response before the next scroll.
  for (let swipe = 0; swipe < 20; swipe += 1) {
    await vi.advanceTimersByTimeAsync(100);
    chart.scrollToDataIndex(0);
  }
  const candles = chart.getDataList();
  const times = candles.map(({ timestamp }) => timestamp);
  // Pages that overlap or arrive in the wrong order would show up here.
  expect(times).toEqual([...new Set(times)].sort((a, b) => a - b));
  expect(times[0]).toBeLessThan(START - 4990 * MINUTE);
  expect(times[0]).toBeGreaterThanOrEqual(START - 5001 * MINUTE);
  // Fewer requests than swipes: once the limit is reached, scrolling sends no more.
  expect(query.mock.calls.length).toBeLessThan(15);
});
