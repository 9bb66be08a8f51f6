import { afterEach, expect, it, vi } from 'vitest';
import { PriceLineRange, spanOf } from '../trade/bot/priceLine/historyPrices';
import { accountCurve, todayInitBalance } from './accountCurve';
import { HistoryBalanceRange } from './portfolioRecords';
import { startOfToday } from './times';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

/** Moves the device there, at that local time. */
function moveTo(zone: string, ...time: [number, number, number, number, number]): void {
  vi.stubEnv('TZ', zone);
  vi.useFakeTimers({ now: new Date(...time), toFake: ['Date'] });
}

it("knows today's opening where midnight lies between two hours", () => {
  moveTo('Asia/Kolkata', 2026, 11, 30, 9, 10);
  const hourBefore = startOfToday() - 1800;
  expect(hourBefore % 3600).toBe(0);
  const keyInfo = { exchange: '', key_id: 'a', alias: '', exchangeIndex: 1, isExpired: false };
  const histories = Array.from({ length: 10 }, (_, hour) => ({
    timestamp: hourBefore + hour * 3600,
    balance: 100 + hour * 10,
  }));
  const curve = accountCurve([{ keyInfo, histories }], HistoryBalanceRange.day1);
  expect(todayInitBalance(curve)?.total).toBe(105);
});

it('begins the price line at the first midnight though the clocks have changed since', () => {
  moveTo('Europe/Berlin', 2026, 2, 30, 0, 30);
  const { start } = spanOf(PriceLineRange._7d, Date.now());
  expect(new Date(start * 1000)).toEqual(new Date(2026, 2, 23));
});
