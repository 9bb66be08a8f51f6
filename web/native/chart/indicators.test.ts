/*
 * Checks the values that the chart library calculates for each listed indicator against a second
 * calculation in plain array code. The candles are generated once at load time, and small helpers
 * turn their columns into the expected figures, which the tables `main` and `sub` pair with an
 * indicator. For each row, a chart receives the same candles, shows this one indicator, and its
 * newest figures are compared by name. Two further tests follow parabolic stops through a short
 * hand-made series and check the decimals of price differences.
 */
import { dispose, init, type KLineData } from 'klinecharts';
import { afterAll, beforeAll, expect, it, vi } from 'vitest';
import { seededRandom } from '../../../services/core/random';
import { Indicator } from '../../../src/device/chartTypes';
import { defaultIndicatorSetting } from '../../../src/store/indicatorSlice';
import { simulateCanvas } from './__fixtures__/simulateCanvas';
import { MAIN_PANE, showIndicators } from './indicators';
import { registerOwnIndicators } from './ownIndicators';

// The expected values are calculated from the candles alone, by the definition of each indicator.

const random = seededRandom(11);
const candles: KLineData[] = [];
for (let index = 0; index < 200; index += 1) {
  // Every ninth candle opens at another price than the previous close.
  const gap = index % 9 === 0 ? 4 : 0;
  // The first candle starts from 100. Every ninth opens up to 2 above or below the previous close,
  // so formulas that use the previous close differ from those that use the open. `random()` is
  // called even when `gap` is 0, so each candle takes the same number of random values.
  const open = (candles[index - 1]?.close ?? 100) + gap * (random() - 0.5);
  const close = open + 3 * (random() - 0.5);
  candles.push({
    timestamp: index * 60_000,
    open,
    close,
    high: Math.max(open, close) + random(),
    low: Math.min(open, close) - random(),
    volume: 500 + Math.round(random() * 1000),
  });
}

const field = (name: keyof KLineData) => candles.map((candle) => Number(candle[name]));
/**
 * The names on the left must keep the order of the list on the right: the cast to a tuple hides a
 * mix-up from the type checker.
 */
const [open, high, low, close, volume] = ['open', 'high', 'low', 'close', 'volume'].map(field) as [
  number[],
  number[],
  number[],
  number[],
  number[],
];

const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);
const mean = (values: number[]) => sum(values) / values.length;
/**
 * Takes `count` values and leaves out the newest `before`: `last([1, 2, 3, 4, 5], 2, 1)` gives [3,
 * 4]. The list needs at least `count + before` values, because a negative start would make `slice`
 * count from the end.
 */
const last = (values: number[], count = 1, before = 0) =>
  values.slice(values.length - count - before, values.length - before);
/**
 * Too short a list gives NaN, which makes the comparison fail, where 0 could pass unnoticed.
 */
const end = (values: number[], before = 0) => values[values.length - 1 - before] ?? Number.NaN;
/** Calculates an indicator's value for each index, from the values up to this index. */
const history = (values: number[], of: (soFar: number[], index: number) => number, from = 1) =>
  values.flatMap((_, index) => (index + 1 < from ? [] : [of(values.slice(0, index + 1), index)]));
/**
 * Returns a smoothed line: it begins with a simple mean, then moves by a fraction towards each new
 * value.
 */
function smoothed(values: number[], period: number, fraction: number): number[] {
  // The first result belongs to the value at index `period - 1`, so the line is `period - 1` items
  // shorter than its input. Callers that combine lines of different periods must align them.
  const line = [mean(values.slice(0, period))];
  for (const value of values.slice(period)) line.push(end(line) + fraction * (value - end(line)));
  return line;
}
const ema = (values: number[], period: number) => smoothed(values, period, 2 / (period + 1));
/**
 * Moves more slowly than `ema` for the same period: with 14, by 1/14 of the distance instead of
 * 2/15.
 */
const wilder = (values: number[], period: number) => smoothed(values, period, 1 / period);
/**
 * The first value counts as its own predecessor, so the change at index 0 is 0.
 */
const before = (values: number[], index: number) => values[index - 1] ?? values[index] ?? 0;
/**
 * `slice(1)` shifts the indexes by one, so `close[index]` is the close before `price`. There is
 * one step fewer than there are candles.
 */
const steps = close.slice(1).map((price, index) => price - (close[index] ?? 0));

const rsi = (period: number) => {
  const gains = wilder(
    steps.map((step) => Math.max(step, 0)),
    period,
  );
  const losses = wilder(
    steps.map((step) => Math.max(-step, 0)),
    period,
  );
  // Gains and losses are both positive and equally long, so the same index means the same candle.
  // An average gain of 3 and loss of 1 give 75.
  return gains.map((gain, index) => (100 * gain) / (gain + (losses[index] ?? 0)));
};

function boll(period: number, width: number) {
  const prices = last(close, period);
  const mid = mean(prices);
  // Divides by the number of prices, not by one less, as the deviation of a whole population.
  const deviation = Math.sqrt(mean(prices.map((price) => (price - mid) ** 2)));
  return { mid, up: mid + width * deviation, dn: mid - width * deviation };
}

function macd() {
  const slow = ema(close, 26);
  // The line of 26 begins at candle 25, that of 12 at candle 11. Dropping 14 values makes both
  // start at the same candle.
  const quick = ema(close, 12).slice(14);
  const dif = quick.map((value, index) => value - (slow[index] ?? 0));
  const dea = end(ema(dif, 9));
  return { dif: end(dif), dea, macd: 2 * (end(dif) - dea) };
}

function kdj() {
  // Both lines start at 50, before the first full window of nine candles, which ends at index 8.
  let [k, d] = [50, 50];
  for (let index = 8; index < candles.length; index += 1) {
    const [top, bottom] = [
      Math.max(...high.slice(index - 8, index + 1)),
      Math.min(...low.slice(index - 8, index + 1)),
    ];
    k = (2 * k + (100 * ((close[index] ?? 0) - bottom)) / (top - bottom)) / 3;
    // Uses the `k` just calculated, so the order of these two lines matters. If the close stands
    // at 80 % of the first window, `k` becomes (100 + 80) / 3 = 60 and `d` (100 + 60) / 3 = 53.33.
    d = (2 * d + k) / 3;
  }
  return { k, d, j: 3 * k - 2 * d };
}

function stochRsi() {
  // Applies the stochastic formula to RSI values instead of prices: where the newest RSI lies
  // between the lowest and highest of the last 14. `k` smooths this over three values, and `d`
  // smooths `k` over three again.
  const raw = history(
    rsi(14),
    (soFar) => {
      const recent = last(soFar, 14);
      const [bottom, top] = [Math.min(...recent), Math.max(...recent)];
      return (100 * (end(soFar) - bottom)) / (top - bottom);
    },
    14,
  );
  const k = history(raw, (soFar) => mean(last(soFar, 3)), 3);
  return { k: end(k), d: mean(last(k, 3)) };
}

function trix() {
  const line = ema(ema(ema(close, 12), 12), 12);
  const changes = line.slice(1).map((value, index) => 100 * (value / (line[index] ?? 0) - 1));
  return { trix: end(changes), maTrix: mean(last(changes, 9)) };
}

function obv() {
  let total = 0;
  const line = candles.map((_, index) => {
    // Adds the whole volume after a rise, subtracts it after a fall, and leaves the total alone
    // when the close is unchanged, as for the first candle.
    total += Math.sign((close[index] ?? 0) - before(close, index)) * (volume[index] ?? 0);
    return total;
  });
  return { obv: total, maObv: mean(last(line, 30)) };
}

function wr(period: number) {
  const top = Math.max(...last(high, period));
  // The result lies between -100, at the lowest low, and 0, at the highest high.
  return (100 * (end(close) - top)) / (top - Math.min(...last(low, period)));
}

function cci() {
  const typical = candles.map((candle) => (candle.high + candle.low + candle.close) / 3);
  const recent = last(typical, 20);
  const middle = mean(recent);
  // Divides by the mean absolute distance from the average, not by the standard deviation that
  // `boll` uses.
  return {
    cci: (end(typical) - middle) / (0.015 * mean(recent.map((value) => Math.abs(value - middle)))),
  };
}

function withMean(name: string, meanName: string, line: number[], period: number) {
  return { [name]: end(line), [meanName]: mean(last(line, period)) };
}

/**
 * Needs the close of 12 candles before, so the first value belongs to the 13th candle.
 */
const roc = history(close, (soFar) => 100 * (end(soFar) / end(soFar, 12) - 1), 13);

function dmi() {
  // The range of a candle includes the gap from the previous close, so a jump between two candles
  // counts as movement.
  const range = candles.map((_, index) =>
    Math.max(
      (high[index] ?? 0) - (low[index] ?? 0),
      Math.abs((high[index] ?? 0) - before(close, index)),
      Math.abs((low[index] ?? 0) - before(close, index)),
    ),
  );
  const rise = candles.map((_, index) => (high[index] ?? 0) - before(high, index));
  const fall = candles.map((_, index) => before(low, index) - (low[index] ?? 0));
  // Only the larger of the two movements counts for a candle: a rise of 2 and a fall of 1 give 2
  // and 0. Equal movements count for neither side.
  const up = rise.map((value, index) => (value > 0 && value > (fall[index] ?? 0) ? value : 0));
  const down = fall.map((value, index) => (value > 0 && value > (rise[index] ?? 0) ? value : 0));
  const whole = wilder(range, 14);
  const percentOfRange = (values: number[]) =>
    wilder(values, 14).map((value, index) => (100 * value) / (whole[index] ?? 0));
  const [pdi, mdi] = [percentOfRange(up), percentOfRange(down)];
  const strength = pdi.map(
    (value, index) => (100 * Math.abs(value - (mdi[index] ?? 0))) / (value + (mdi[index] ?? 0)),
  );
  const adx = wilder(strength, 14);
  return { pdi: end(pdi), mdi: end(mdi), adx: end(adx), adxr: (end(adx) + end(adx, 5)) / 2 };
}

const volumeOf = (index: number, sign: number) =>
  Math.sign((close[index] ?? 0) - before(close, index)) === sign ? (volume[index] ?? 0) : 0;
const vr = history(
  close,
  (_, index) => {
    const indexes = Array.from({ length: 26 }, (_unused, back) => index - back);
    // Volume at an unchanged close counts half for each side: 600 up, 300 down and 200 unchanged
    // give 100 * 700 / 400 = 175.
    const [up, down, same] = [1, -1, 0].map((sign) => sum(indexes.map((i) => volumeOf(i, sign))));
    return (100 * ((up ?? 0) + (same ?? 0) / 2)) / ((down ?? 0) + (same ?? 0) / 2);
  },
  26,
);

const psy = history(steps, (soFar) => (100 * last(soFar, 12).filter((s) => s > 0).length) / 12, 12);
const bias = (period: number) => 100 * (end(close) / mean(last(close, period)) - 1);
const above = (values: number[]) => values.map((value) => Math.max(value, 0));
const ratio = (part: number[], whole: number[]) => (100 * sum(part)) / sum(whole);

/**
 * `br` measures from the previous close, which can lie outside the candle, so negative distances
 * become 0. `ar` measures from the candle's own open, which is never above its high or below its
 * low.
 */
function arbr() {
  const closes = candles.map((_, index) => before(close, index));
  const minus = (a: number[], b: number[]) => a.map((value, index) => value - (b[index] ?? 0));
  return {
    br: ratio(last(above(minus(high, closes)), 26), last(above(minus(closes, low)), 26)),
    ar: ratio(last(minus(high, open), 26), last(minus(open, low), 26)),
  };
}

function cr() {
  const middles = candles.map((_, index) => (before(high, index) + before(low, index)) / 2);
  const strength = above(high.map((value, index) => value - (middles[index] ?? 0)));
  const weakness = above(low.map((value, index) => (middles[index] ?? 0) - value));
  const line = history(
    strength,
    (soFar, index) => ratio(last(soFar, 26), last(weakness.slice(0, index + 1), 26)),
    26,
  );
  // Each mean ends some candles before the newest: 5 for a period of 10, 9 for 20, 17 for 40 and
  // 25 for 60.
  const delayed = (period: number) => mean(last(line, period, Math.floor(period / 2.5) + 1));
  return { cr: end(line), ma1: delayed(10), ma2: delayed(20), ma3: delayed(40), ma4: delayed(60) };
}

const dma = history(close, (soFar) => mean(last(soFar, 10)) - mean(last(soFar, 50)), 50);
const emv = candles.slice(1).map((candle, index) => {
  // After `slice(1)`, the same index in `candles` is the preceding candle.
  const former = candles[index] ?? candle;
  const move = (candle.high + candle.low - former.high - former.low) / 2;
  return (move * (candle.high - candle.low)) / (Number(candle.volume) / 1e8);
});

/**
 * The expected values in `main` repeat these periods and the band width as plain numbers, so both
 * must change together.
 */
const setting = {
  ...defaultIndicatorSetting,
  maParams: [3, 8, 55],
  emaParams: [4, 9, 60],
  bollParams: [18, 3],
};

const main: [Indicator, Record<string, number>][] = [
  [
    Indicator.ma,
    { ma1: mean(last(close, 3)), ma2: mean(last(close, 8)), ma3: mean(last(close, 55)) },
  ],
  [
    Indicator.ema,
    { ema1: end(ema(close, 4)), ema2: end(ema(close, 9)), ema3: end(ema(close, 60)) },
  ],
  [Indicator.boll, boll(18, 3)],
];

/**
 * The keys must equal the names of the figures in the chart's results, because the test looks them
 * up by name.
 */
const sub: [Indicator, Record<string, number>][] = [
  [Indicator.vol, { volume: end(volume) }],
  [Indicator.macd, macd()],
  [Indicator.kdj, kdj()],
  [Indicator.rsi, { rsi1: end(rsi(6)), rsi2: end(rsi(12)), rsi3: end(rsi(24)) }],
  [Indicator.stochRsi, stochRsi()],
  [Indicator.trix, trix()],
  [Indicator.obv, obv()],
  [Indicator.wr, { wr1: wr(6), wr2: wr(10), wr3: wr(14) }],
  [Indicator.cci, cci()],
  [Indicator.roc, withMean('roc', 'maRoc', roc, 6)],
  [Indicator.dmi, dmi()],
  [Indicator.vr, withMean('vr', 'maVr', vr, 6)],
  [Indicator.psy, withMean('psy', 'maPsy', psy, 6)],
  [Indicator.bias, { bias1: bias(6), bias2: bias(12), bias3: bias(24) }],
  [Indicator.arbr, arbr()],
  [Indicator.cr, cr()],
  [Indicator.dma, withMean('dma', 'ama', dma, 10)],
  [Indicator.emv, withMean('emv', 'maEmv', emv, 14)],
];

const off = { main: Indicator.none, sub1: Indicator.none, sub2: Indicator.none };

function createChart() {
  const chart = init(document.createElement('div'));
  if (!chart) throw new Error('no chart');
  return chart;
}

/** Returns an indicator's values for these candles, as the chart has calculated them. */
async function figuresOf(indicator: Indicator, isMain: boolean, list = candles) {
  const chart = createChart();
  // Hands over a copy, so that the chart can't change the array that the expected values come
  // from.
  chart.setDataLoader({ getBars: ({ callback }) => callback([...list]) });
  chart.setSymbol({ ticker: '' });
  chart.setPeriod({ type: 'minute', span: 1 });
  // The computed key comes last and replaces one `none` of `off`. Only one indicator is then
  // shown, which lets `shown` take the first one.
  showIndicators(chart, { ...setting, ...off, [isMain ? 'main' : 'sub2']: indicator });
  const shown = () => chart.getIndicators(isMain ? { paneId: MAIN_PANE } : {})[0]?.result ?? [];
  // The results needn't be there at once, so this repeats the check until there is one for each
  // candle, or fails after the time limit.
  await vi.waitFor(() => expect(shown()).toHaveLength(list.length));
  const figures = shown() as Record<string, number>[];
  dispose(chart);
  return figures;
}

beforeAll(() => {
  registerOwnIndicators();
  simulateCanvas();
});
afterAll(() => vi.restoreAllMocks());

it.each([
  ...main.map((row) => [...row, true] as const),
  ...sub.map((row) => [...row, false] as const),
])('calculates indicator %i by its definition', async (indicator, expected, isMain) => {
  // Compares only the newest candle. For the smoothed lines, its value depends on all earlier
  // ones, so a wrong start or fraction can still show there.
  const newest = (await figuresOf(indicator, isMain)).at(-1);
  for (const [name, value] of Object.entries(expected)) {
    expect(newest?.[name], name).toBeCloseTo(value, 6);
  }
});

it('parabolic stops follow a rise, and change sides when the price falls through them', async () => {
  const prices: [high: number, low: number][] = [
    [10, 8],
    [11, 9],
    [12, 10],
    [13, 11],
    [12.5, 11.5],
    [9, 7],
    [8, 6],
  ];
  const list = prices.map(([top, bottom], index) => ({
    timestamp: index * 60_000,
    open: bottom,
    high: top,
    low: bottom,
    close: top,
  }));
  const stops = (await figuresOf(Indicator.sar, true, list)).map(({ sar }) => sar);
  const expected = [
    // The first stop of the parabolic SAR is the first low. Then it would move by 2 % towards 11,
    // but it may not rise above that low.
    8, 8,
    // The SAR's stop moves by 4 % of the way from 8 to 12, then by 6 % of the way from 8.16 to 13.
    8.16, 8.4504,
    // When the price falls to 7, the SAR's stop changes sides: it starts again at the highest
    // price, and moves by 2 % towards 7.
    13, 12.88,
  ];
  // The first candle has no stop, so `expected[0]` belongs to the second candle, hence `index + 1`
  // below.
  expect(stops[0]).toBeUndefined();
  for (const [index, stop] of expected.entries()) expect(stops[index + 1]).toBeCloseTo(stop, 6);
});

it.each([Indicator.macd, Indicator.dma])(
  'writes the price differences of indicator %i with the decimals of the pair',
  (indicator) => {
    const chart = createChart();
    showIndicators(chart, { ...setting, ...off, sub2: indicator });
    // The symbol is set after the indicator, so an indicator that is already shown must take over
    // the new precision.
    chart.setSymbol({ ticker: '', pricePrecision: 10 });
    expect(chart.getIndicators().map(({ precision }) => precision)).toEqual([10]);
    dispose(chart);
  },
);
