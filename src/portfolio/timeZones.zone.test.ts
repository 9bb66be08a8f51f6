/*
 * Checks the portfolio's times where local days and whole hours don't match: in zones with half
 * hours and around clock changes. Each test first moves the device to a zone and time with
 * `moveTo`, then compares the opening balance, the prices of midnight or the points of a curve.
 * The real clock and zone return after each test.
 */
import { of } from 'rxjs';
import { afterEach, expect, it, vi } from 'vitest';
import { queryHourPrices } from '../markets/hourPrices';
import { PriceLineRange, spanOf } from '../trade/bot/priceLine/historyPrices';
import { startOfToday } from '../widgets/times';
import { keyOf } from './__fixtures__/balances';
import { accountCurve, todayInitBalance } from './accountCurve';
import { HistoryBalanceRange } from './portfolioRecords';
import { TodayInitPriceProvider } from './TodayInitPriceProvider';

vi.mock('../markets/hourPrices', () => ({ queryHourPrices: vi.fn() }));

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

/**
 * The month counts from 0 as in `Date`, so 3 is April.
 */
type LocalTime = [year: number, month: number, day: number, hour: number, minute: number];

/** Sets the device's time zone and its local time. */
function moveTo(zone: string, ...time: LocalTime): void {
  // The zone must be set first, because `new Date(...time)` reads its numbers as local time.
  vi.stubEnv('TZ', zone);
  vi.useFakeTimers({ now: new Date(...time) });
}

it('interpolates the opening balance in a time zone with half hours', () => {
  moveTo('Asia/Kolkata', 2026, 11, 30, 9, 10);
  // Midnight in India is 18:30 UTC, so half an hour earlier is a whole hour. The balances around
  // midnight are 100 and 110, which makes 105 halfway.
  const hourBefore = startOfToday() - 1800;
  expect(hourBefore % 3600).toBe(0);
  const histories = Array.from({ length: 10 }, (_, hour) => ({
    timestamp: hourBefore + hour * 3600,
    balance: 100 + hour * 10,
  }));
  const curve = accountCurve([{ keyInfo: keyOf('a'), histories }], HistoryBalanceRange.day1);
  expect(todayInitBalance(curve)?.total).toBe(105);
});

it.each([
  // In India, midnight lies between two whole hours, and the price of the later one is still missing.
  ['Asia/Kolkata', { atMidnight: 100, later: 105, requests: 2 }],
  ['Europe/Berlin', { atMidnight: 100, later: 100, requests: 1 }],
])('fetches the prices of midnight in %s until they are complete', (zone, expected) => {
  moveTo(zone, 2026, 11, 30, 0, 0);
  vi.advanceTimersByTime(5000);
  const query = vi.fn<typeof queryHourPrices>((_exchange, _currencies, start, end) => {
    // Like the service, the mock has no price for an hour that is still to come. Five seconds
    // after midnight in India, the price of 00:30 is missing and the 100 before it is used. An
    // hour later both are there, and 100 and 110 give 105.
    const hours = [start, start + 3600].filter((time) => time < Math.min(end, Date.now() / 1000));
    const priceOf = (timestamp: number, index: number) => ({
      base: 'BTC',
      timestamp,
      usd_price: 100 + 10 * index,
    });
    return of({ error_code: 0, prices: hours.map(priceOf) });
  });
  vi.mocked(queryHourPrices).mockImplementation(query);

  const provider = new TodayInitPriceProvider('binance');
  provider.addCurrencies(['BTC']);
  const atMidnight = provider.getPriceMap().get('BTC');
  vi.advanceTimersByTime(3_600_000);
  provider.updatePriceIfNeed();
  const later = provider.getPriceMap().get('BTC');
  expect({ atMidnight, later, requests: query.mock.calls.length }).toEqual(expected);
});

// Most spans contain a clock change. On 29 March 2026 Berlin skips an hour, so seven days of
// hourly points are 167 instead of 168. The curve of 30 days has six points a day even then.
it.each<[string, LocalTime, HistoryBalanceRange, number]>([
  ['Europe/Berlin', [2026, 3, 2, 9, 10], HistoryBalanceRange.day180, 180],
  ['Europe/Berlin', [2026, 10, 2, 9, 10], HistoryBalanceRange.day180, 180],
  ['Africa/Cairo', [2026, 4, 2, 9, 10], HistoryBalanceRange.day180, 180],
  ['Europe/Berlin', [2026, 2, 30, 23, 10], HistoryBalanceRange.day7, 7 * 24 - 1],
  ['Europe/Berlin', [2026, 3, 2, 21, 10], HistoryBalanceRange.day30, 30 * 6],
])('has a point at every midnight in %s, seen on %j', (zone, now, range, count) => {
  moveTo(zone, ...now);
  const times = accountCurve([], range).map(({ timestamp }) => new Date(timestamp * 1000));
  expect(times).toHaveLength(count);
  expect(new Set(times.map((time) => time.toDateString())).size).toBe(range);
  const midnights = times.filter((time) => time.getHours() === 0);
  // One midnight may be absent: in Cairo the clocks jump from 00:00 to 01:00 on 24 April 2026.
  expect(midnights.length).toBeGreaterThanOrEqual(range - 1);
});

// The week contains the day of 23 hours. Going back 7 * 24 hours from midnight would end at 23:00
// on 22 March.
it('starts the price line at midnight although the clocks have changed since', () => {
  moveTo('Europe/Berlin', 2026, 2, 30, 0, 30);
  const { start } = spanOf(PriceLineRange._7d, Date.now());
  expect(new Date(start * 1000)).toEqual(new Date(2026, 2, 23));
});
