import { type IndicatorTemplate, type KLineData, registerIndicator } from 'klinecharts';

/**
 * Returns the sum of the last `period` values up to an index; undefined until there are enough
 * values.
 */
const sumAt = (values: readonly number[], index: number, period: number): number | undefined => {
  if (index < period - 1) return undefined;
  let sum = 0;
  for (let at = index - period + 1; at <= index; at += 1) sum += values[at] ?? 0;
  return sum;
};

const means = (values: readonly (number | undefined)[], period: number) => {
  const first = values.findIndex((value) => value !== undefined);
  const known = first < 0 ? [] : values.slice(first).map(Number);
  return values.map((_, index) => {
    const sum = first < 0 || index < first ? undefined : sumAt(known, index - first, period);
    return sum === undefined ? undefined : sum / period;
  });
};

const percent = (part: number | undefined, whole: number | undefined) =>
  part === undefined || !whole ? undefined : (part / whole) * 100;

type Row = Record<string, number | undefined>;
type Params = number[];

/**
 * The indicator CR: buying against selling pressure, measured from the mid price of the previous
 * candle.
 */
const cr: IndicatorTemplate<Row, number> = {
  name: 'CR',
  shortName: 'CR',
  calcParams: [26, 10, 20, 40, 60],
  figures: [
    { key: 'cr', title: 'CR: ', type: 'line' },
    ...[1, 2, 3, 4].map((line) => ({ key: `ma${line}`, title: `MA${line}: `, type: 'line' })),
  ],
  calc: (candles, { calcParams: [period = 26, ...averages] }) => {
    const middles = candles.map(({ high, low }, index) => {
      const before = candles[index - 1];
      return before ? (before.high + before.low) / 2 : (high + low) / 2;
    });
    const strengths = candles.map(({ high }, index) => Math.max(0, high - (middles[index] ?? 0)));
    const weaknesses = candles.map(({ low }, index) => Math.max(0, (middles[index] ?? 0) - low));
    const values = candles.map((_, index) =>
      percent(sumAt(strengths, index, period), sumAt(weaknesses, index, period)),
    );
    const lines = averages.map((average) => ({
      values: means(values, average),
      // The CR indicator draws each average this many candles to the right.
      delay: Math.floor(average / 2.5) + 1,
    }));
    return values.map((value, index) => ({
      cr: value,
      ...Object.fromEntries(
        lines.map((line, lineIndex) => [`ma${lineIndex + 1}`, line.values[index - line.delay]]),
      ),
    }));
  },
};

/** The indicators BR and AR. BR is measured from the previous close, AR from the open. */
const brar: IndicatorTemplate<Row, number> = {
  name: 'BRAR',
  shortName: 'ARBR',
  calcParams: [26],
  figures: [
    { key: 'br', title: 'BR: ', type: 'line' },
    { key: 'ar', title: 'AR: ', type: 'line' },
  ],
  calc: (candles, { calcParams: [period = 26] }) => {
    const closeBefore = (index: number) => candles[index - 1]?.close ?? candles[index]?.open ?? 0;
    const above = candles.map(({ high }, index) => Math.max(0, high - closeBefore(index)));
    const below = candles.map(({ low }, index) => Math.max(0, closeBefore(index) - low));
    const up = candles.map(({ high, open }) => high - open);
    const down = candles.map(({ open, low }) => open - low);
    return candles.map((_, index) => ({
      br: percent(sumAt(above, index, period), sumAt(below, index, period)),
      ar: percent(sumAt(up, index, period), sumAt(down, index, period)),
    }));
  },
};

/**
 * The values of the parabolic SAR: each stop follows from the candles before it, and changes sides
 * when a candle crosses it. The parameters are hundredths: the first acceleration, its step and its
 * maximum.
 */
const sarValues = (candles: readonly KLineData[], [start = 2, step = 2, max = 20]: Params) => {
  const [first, second] = candles;
  if (!first || !second) return candles.map(() => undefined);
  let isRising = second.close >= first.close;
  let stop = isRising ? first.low : first.high;
  let extreme = isRising ? second.high : second.low;
  let acceleration = start / 100;
  return candles.map((candle, index) => {
    if (index === 0) return undefined;
    const { high, low } = candle;
    if (index > 1) {
      const earlier = [candles[index - 1] ?? candle, candles[index - 2] ?? candle];
      stop += acceleration * (extreme - stop);
      // The SAR's stop never lies inside the range of the previous two candles.
      stop = isRising
        ? Math.min(stop, ...earlier.map((before) => before.low))
        : Math.max(stop, ...earlier.map((before) => before.high));
    }
    if (isRising ? low < stop : high > stop) {
      isRising = !isRising;
      stop = isRising ? Math.min(extreme, low) : Math.max(extreme, high);
      extreme = isRising ? high : low;
      acceleration = start / 100;
    } else if (isRising ? high > extreme : low < extreme) {
      extreme = isRising ? high : low;
      if (index > 1) acceleration = Math.min(acceleration + step / 100, max / 100);
    }
    return stop;
  });
};

const sar: IndicatorTemplate<Row, number> = {
  name: 'SAR',
  shortName: 'SAR',
  series: 'price',
  precision: 2,
  shouldOhlc: true,
  calcParams: [2, 2, 20],
  figures: [
    {
      key: 'sar',
      title: 'SAR: ',
      type: 'circle',
      styles: ({ data: { current }, defaultStyles }) => {
        const circle = defaultStyles?.circles[0];
        const isBelow = (current?.sar ?? 0) < (current?.middle ?? 0);
        return { color: isBelow ? circle?.upColor : circle?.downColor };
      },
    },
  ],
  calc: (candles, { calcParams }) => {
    const stops = sarValues(candles, calcParams);
    return candles.map(({ high, low }, index) => ({
      sar: stops[index],
      middle: (high + low) / 2,
    }));
  },
};

/**
 * The values of the RSI with Wilder's smoothing: a simple average over the first period, then an
 * exponential one.
 */
const rsiValues = (candles: readonly KLineData[], period: number) => {
  let gain = 0;
  let loss = 0;
  return candles.map(({ close }, index) => {
    const change = close - (candles[index - 1]?.close ?? close);
    const weight = index <= period ? 1 : 1 - 1 / period;
    gain = gain * weight + Math.max(change, 0) / period;
    loss = loss * weight + Math.max(-change, 0) / period;
    if (index < period) return undefined;
    return gain + loss === 0 ? 50 : (gain / (gain + loss)) * 100;
  });
};

/** The indicator StochRSI: where the RSI is within its own recent range, from lowest to highest. */
const stochRsi: IndicatorTemplate<Row, number> = {
  name: 'StochRsi',
  shortName: 'StochRsi',
  calcParams: [14, 14, 3, 3],
  minValue: 0,
  maxValue: 100,
  figures: [
    { key: 'k', title: 'K: ', type: 'line' },
    { key: 'd', title: 'D: ', type: 'line' },
  ],
  calc: (candles, { calcParams: [rsiPeriod = 14, period = 14, kPeriod = 3, dPeriod = 3] }) => {
    const rsi = rsiValues(candles, rsiPeriod);
    const raw = rsi.map((value, index) => {
      const recent = rsi.slice(Math.max(index - period + 1, 0), index + 1);
      const known = recent.filter((strength) => strength !== undefined);
      if (value === undefined || known.length < period) return undefined;
      const [lowest, highest] = [Math.min(...known), Math.max(...known)];
      return highest === lowest ? 50 : ((value - lowest) / (highest - lowest)) * 100;
    });
    const k = means(raw, kPeriod);
    const d = means(k, dPeriod);
    return candles.map((_, index) => ({ k: k[index], d: d[index] }));
  },
};

/**
 * Registers the indicators that the library lacks, or calculates in an unusual way: its CR uses a
 * single candle, its SAR also uses the candle that it is compared with, and its BR falls below 0.
 */
export function registerOwnIndicators(): void {
  for (const indicator of [cr, brar, sar, stochRsi]) registerIndicator(indicator);
}
