import type { Period } from 'klinecharts';
import { ChartStyleEnum, Interval } from '../../../src/device/chartTypes';
import type { TradingViewProps } from '../../../src/device/TradingView';

const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

/** How long one candle lasts, in milliseconds. */
const candleLength: Readonly<Record<Interval, number>> = {
  [Interval.time]: MINUTE,
  [Interval.minute]: MINUTE,
  [Interval.minute_5]: 5 * MINUTE,
  [Interval.minute_15]: 15 * MINUTE,
  [Interval.minute_30]: 30 * MINUTE,
  [Interval.hour]: HOUR,
  [Interval.hour_4]: 4 * HOUR,
  [Interval.hour_8]: 8 * HOUR,
  [Interval.hour_12]: 12 * HOUR,
  [Interval.day]: DAY,
  [Interval.day_7]: 7 * DAY,
  [Interval.month]: 30 * DAY,
  [Interval.year]: 365 * DAY,
  [Interval.all]: 365 * DAY,
};

/** What the line goes through, and how many points of that: a phone shows some 300 apart. */
const lineOfRange: Partial<Record<Interval, [Interval, number]>> = {
  [Interval.day]: [Interval.minute_5, 288],
  [Interval.day_7]: [Interval.minute_30, 336],
  [Interval.month]: [Interval.hour_4, 180],
  [Interval.year]: [Interval.day, 365],
  [Interval.all]: [Interval.day_7, 1000],
};

/** What the chart shows: candles without an end, or a line over a fixed time. */
export interface ChartSpan {
  interval: Interval;
  /** Of one candle, in milliseconds. */
  length: number;
  /** Of the whole line; candles go on as far as the user scrolls. */
  count?: number;
}

export function chartSpan(
  param: Pick<TradingViewProps['param'], 'chartStyle' | 'interval' | 'range'>,
): ChartSpan {
  const line = param.chartStyle === ChartStyleEnum.candle ? undefined : lineOfRange[param.range];
  const [interval, count] = line ?? [param.interval];
  return { interval, length: candleLength[interval], count };
}

/** In this form the library chooses how it writes times. */
export function periodOf({ length, count = 0 }: ChartSpan): Period {
  if (length >= 30 * DAY) return { type: 'month', span: 1 };
  if (length >= DAY) return { type: 'day', span: length / DAY };
  // A line over several days needs their dates, however close its points are.
  if (length < HOUR && length * count > DAY) return { type: 'hour', span: 1 };
  if (length >= HOUR) return { type: 'hour', span: length / HOUR };
  return { type: 'minute', span: length / MINUTE };
}
