/*
 * Checks the texts that `DateFormatter` makes for each order of day, month and year, then its
 * static helpers for custom patterns, durations and elapsed days.
 */
import { expect, test, vi } from 'vitest';
import { DateFormatter } from './DateFormatter';
import { DateFormatterType } from './DateFormatterType';

const { ymd, mdy, dmy } = DateFormatterType;
/**
 * Built from local parts, which the formatter also reads, so the expected texts don't depend on
 * the time zone of the computer. Month 2 is March.
 */
const time = new Date(2021, 2, 5, 15, 7, 2, 45).getTime();

test.each([
  ['year_second', '2021/03/05 15:07:02', '03/05/2021 15:07:02', '05/03/2021 15:07:02'],
  ['year_minute', '2021/03/05 15:07', '03/05/2021 15:07', '05/03/2021 15:07'],
  ['year_minute_week', '2021/03/05 15:07 E', '03/05/2021 15:07 E', '05/03/2021 15:07 E'],
  ['year_day', '2021/03/05', '03/05/2021', '05/03/2021'],
  ['year_month', '03/2021', '2021/03', '03/2021'],
  ['month_minute', '03/05 15:07', '03/05 15:07', '05/03 15:07'],
  ['month_day', '03/05', '03/05', '05/03'],
  ['hour_millisecond', '15:07:02 045', '15:07:02 045', '15:07:02 045'],
  ['hour_second', '15:07:02', '15:07:02', '15:07:02'],
  ['hour_minute', '15:07', '15:07', '15:07'],
] as const)('%s uses the order of day, month and year that the user chose', (method, ...texts) => {
  // The orders are listed like the three columns of texts in the table above.
  expect([ymd, mdy, dmy].map((type) => new DateFormatter(type)[method](time))).toEqual(texts);
});

test('a custom pattern replaces only the first group of each letter', () => {
  expect(DateFormatter.format(time, 'yy-M-d q')).toBe('21-3-5 1');
  // Upper and lower case are different letters: "S" becomes the plain milliseconds, 45, and "ss"
  // the seconds, 02. The last "s" is a second group, so it stays.
  expect(DateFormatter.format(time, 'S ss s')).toBe('45 02 s');
});

test('an unknown order puts the year first, and the time 0 is valid', () => {
  expect(new DateFormatter(7)).toEqual(new DateFormatter(ymd));
  // The default of now applies only to a missing time, not to 0. West of Greenwich, the time 0
  // still falls in 1969.
  expect(new DateFormatter().year_day(0)).toMatch(/^19(70|69)/);
});

test('durations are split into whole days, hours, minutes and seconds', () => {
  const lasting = DateFormatter.getFormatTimeLasting;
  // The odd millisecond of 1001 is dropped, as each unit is rounded down.
  expect(lasting(86_400_000 + 3_600_000 + 60_000 + 1001)).toEqual({
    day: 1,
    hour: 1,
    minute: 1,
    second: 1,
  });
  expect(lasting(-5)).toEqual({ day: 0, hour: 0, minute: 0, second: 0 });
});

test('the number of days since a time is whole, and 0 without a time', () => {
  vi.useFakeTimers({ now: time });
  const days = DateFormatter.getDiffNowDays;
  // 36 hours are 1.5 days, which gives 1. The clock must stand still at `time` for this.
  expect([days(time - 36 * 3_600_000), days(0), days()]).toEqual([1, 0, 0]);
});
