/*
 * Checks over HTTP that candles, big trades, market figures and tickers agree with one another.
 * The helpers build on each other: `fetchData` adds the common parameters and unwraps `data`,
 * `fetchSince` adds a time range that ends now, and `candlesOf` and `bigTradesOf` pick out their
 * lists. The tests share one instance of the services and one clock. The last two tests move that
 * clock forward and nothing sets it back, so tests that need the real time belong before them.
 */
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { commonParameters } from '../__fixtures__/commonParameters';
import { type RunningServices, startServices } from '../index';

const DAY = 24 * 3600;
const now = () => Math.floor(Date.now() / 1000);

interface Candle {
  date: number;
  open: number;
  high: number;
  low: number;
  close: number;
}

let services: RunningServices;

beforeAll(async () => {
  // Port 0 lets the system pick a free port, so requests have to take the address from `services`.
  services = await startServices({ port: 0, quiet: true });
});
afterAll(() => services.close());

/** Sets the clock forward, for the services too: they run in this process. */
const advanceClock = (seconds: number) =>
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + seconds * 1000 });

async function fetchData(path: string, query = '') {
  const response = await fetch(`${services.address}${path}?${query}&${commonParameters}`);
  return (await response.json()).data;
}

const fetchSince = (days: number, path: string, query: string) =>
  fetchData(path, `${query}&start=${now() - Math.round(days * DAY)}&end=${now()}`);

async function candlesOf(market: string, base: string, interval: string, days: number) {
  const query = `market=${market}&base=${base}&quote=USDT&interval=${interval}`;
  const { history_price } = await fetchSince(days, '/kline/query_merge_candle_data', query);
  return history_price as Candle[];
}

async function bigTradesOf(base: string, path: string) {
  const { trades } = await fetchSince(0.5, `/trades/${path}`, `base=${base}`);
  return trades as { tm: number; price: number }[];
}

it.each([
  ['1m', 0.3],
  ['15m', 2],
  ['4h', 30],
  ['7d', 500],
  ['30d', 3000],
])('opens each candle of %s at the close of the one before', async (interval, days) => {
  const candles = await candlesOf('binance', 'BTC', interval, days);
  expect(candles.length).toBeGreaterThan(50);
  // After `slice(1)`, index `i` points at the candle before. The smallest gap is the length of a
  // candle, since closed hours only make gaps longer.
  const step = Math.min(...candles.slice(1).map(({ date }, i) => date - (candles[i]?.date ?? 0)));
  for (const [index, { date, open, high, low, close }] of candles.entries()) {
    expect(high).toBeGreaterThanOrEqual(Math.max(open, close));
    expect(low).toBeLessThanOrEqual(Math.min(open, close));
    // Skip the newest candles: the live price may have jumped since the service began.
    const before = index < candles.length - 2 ? candles[index - 1] : undefined;
    // A candle after a gap is skipped, as its predecessor isn't adjacent. Comparing the ratio
    // makes the tolerance relative: four digits allow a deviation below 0.00005 at any price.
    if (before?.date === date - step) expect(open / before.close).toBeCloseTo(1, 4);
  }
});

it('returns no candles before a coin was listed, nor while an exchange is closed', async () => {
  const young = await candlesOf('quilmo.v2', 'KAS', '1d', 60);
  // Sixty days are requested, so a count this low has to come from the date of the first trade.
  expect(young.length).toBeGreaterThanOrEqual(7);
  expect(young.length).toBeLessThanOrEqual(9);
  const dates = (await candlesOf('bitbns', 'BTC', '1h', 3)).map(({ date }) => date);
  const gaps = dates.slice(1).map((date, index) => date - (dates[index] ?? 0));
  // This exchange has no candles from 00:00 to 09:00 UTC. The last one before the break begins at
  // 23:00 and the next at 09:00, which makes ten hours between their dates.
  expect(Math.max(...gaps)).toBe(10 * 3600);
});

it('lists the very big trades of a coin among the big ones, at the prices of its candles', async () => {
  const veryBig = await bigTradesOf('ETH', 'query_super_big_trades');
  expect(veryBig.length).toBeGreaterThan(4);
  // The random numbers of a trade are seeded with its time, so both lists hold equal trades at the
  // times they share.
  expect(await bigTradesOf('ETH', 'query_coin_big_trades')).toEqual(
    expect.arrayContaining(veryBig),
  );
  const candles = await candlesOf('binance', 'ETH', '1h', 1);
  for (const { tm, price } of veryBig) {
    // Very big trades fall on multiples of 7200 seconds, where hourly candles begin too. If the
    // candle is missing, `NaN` makes the expectation fail.
    const open = candles.find(({ date }) => date === tm)?.open ?? Number.NaN;
    expect(price / open).toBeCloseTo(1, 4);
  }
});

it('changes the value of the whole market like the prices of its coins', async () => {
  const monthAgo = now() - 30 * DAY;
  const valueThen = async ({ symbol, price, total_value }: Record<string, string>) => {
    // Equal start and end give a single point, since the service counts floor(0 / 900) + 1.
    const query = `coin_name=${symbol}&start=${monthAgo}&end=${monthAgo}`;
    const { coincap_price } = await fetchData('/kline/query_coinmarket_cap_kline', query);
    // Value divided by price gives the circulating amount. A coin worth 1000 at a price of 10 has
    // 100 units, so at a former price of 8 it was worth 800.
    return (Number(total_value) / Number(price)) * coincap_price[0].price;
  };
  const coins = await fetchData('/coincap/query_coin_market_cap_list');
  const valuesThen: number[] = await Promise.all(coins.map(valueThen));
  const totalThen = valuesThen.reduce((sum, value) => sum + value, 0);
  const market = await fetchData('/coincap/query_coin_market_cap_total_value');
  expect(market.cap_change_percent_30d).toBeCloseTo(market.cap_total / totalThen - 1, 2);
});

async function expectDayOfChart() {
  const pair = { market: 'binance', base: 'ETH', quote: 'USDT' };
  const response = await fetch(
    `${services.address}/portfolio/get_tickers_index?${commonParameters}`,
    {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ mbq: [pair] }),
    },
  );
  const [ticker] = (await response.json()).data;
  const candles = await candlesOf(pair.market, pair.base, '15m', 1);
  const highest = Math.max(...candles.map(({ high }) => high));
  const lowest = Math.min(...candles.map(({ low }) => low));
  const first = candles[0]?.open ?? Number.NaN;
  // The first candle can begin up to 15 minutes after the ticker's day does, so the comparison is
  // coarse: two digits allow a deviation below 0.005.
  expect(ticker.high / highest).toBeCloseTo(1, 2);
  expect(ticker.low / lowest).toBeCloseTo(1, 2);
  expect(ticker.price / first - 1).toBeCloseTo(ticker.change_percent, 2);
}

it("gives a pair the change, high and low of its candles' last day, also after many hours", async () => {
  await expectDayOfChart();
  advanceClock(14 * 3600);
  // `recordPrices` recalculates the day's figures only when it begins a new minute, so the first
  // tries after the jump may still see the old ones.
  await vi.waitFor(expectDayOfChart);
});

it('continues the candles at the last price after the computer has slept', async () => {
  const fix = (price: number) =>
    fetch(`${services.address}/local/price`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ base: 'SOL', price }),
    });
  await fix(200);
  const lastCandle = async () => (await candlesOf('binance', 'SOL', '1m', 0.01)).at(-1);
  // The price must be recorded before the clock moves, because the next minute opens at the last
  // recorded close.
  await vi.waitFor(async () => expect((await lastCandle())?.close).toBe(200));
  advanceClock(3600);
  await vi.waitFor(async () => expect(await lastCandle()).toMatchObject({ open: 200, low: 200 }));
});
