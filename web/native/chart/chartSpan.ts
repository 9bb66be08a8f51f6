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

/**
 * For each range of the line chart: the interval between two points, and the number of points. A
 * phone can show some 300.
 */
const lineOfRange: Partial<Record<Interval, [Interval, number]>> = {
  [Interval.day]: [Interval.minute_5, 288],
  [Interval.day_7]: [Interval.minute_30, 336],
  [Interval.month]: [Interval.hour_4, 180],
  [Interval.year]: [Interval.day, 365],
  [Interval.all]: [Interval.day_7, 1000],
};

/** The time that the chart covers: candles without an end, or a line over a fixed range. */
export interface ChartSpan {
  interval: Interval;
  /** The duration of one candle, in milliseconds. */
  candleMs: number;
  /**
   * The number of points of a line; undefined for candles, which go back as far as the user
   * scrolls.
   */
  pointCount?: number;
}

export function chartSpan(
  param: Pick<TradingViewProps['param'], 'chartStyle' | 'interval' | 'range'>,
): ChartSpan {
  const line = param.chartStyle === ChartStyleEnum.candle ? undefined : lineOfRange[param.range];
  const [interval, pointCount] = line ?? [param.interval];
  return { interval, candleMs: candleLength[interval], pointCount };
}

/**
 * Returns the time zone of the chart's dates; "" for that of the device. Candles of whole days that
 * begin at midnight UTC have their dates in UTC: in America, they begin on the evening before.
 */
export const timeZoneOf = ({ candleMs }: ChartSpan, firstTime: number): string =>
  candleMs % DAY === 0 && firstTime % DAY === 0 ? 'UTC' : '';

/** Returns the period from which the chart library derives the format of times. */
export function periodOf({ candleMs, pointCount = 0 }: ChartSpan): Period {
  if (candleMs >= 30 * DAY) return { type: 'month', span: 1 };
  if (candleMs >= DAY) return { type: 'day', span: candleMs / DAY };
  // Returns hours for a line over several days, which needs their dates, however close its points
  // are.
  if (candleMs < HOUR && candleMs * pointCount > DAY) return { type: 'hour', span: 1 };
  if (candleMs >= HOUR) return { type: 'hour', span: candleMs / HOUR };
  return { type: 'minute', span: candleMs / MINUTE };
}
