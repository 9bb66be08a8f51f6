/** Intervals, indicators and styles of the coin chart, with the values that are stored for them. */

export const Interval = {
  time: 'time',
  minute: '1m',
  minute_5: '5m',
  minute_15: '15m',
  minute_30: '30m',
  hour: '1h',
  hour_4: '4h',
  hour_8: '8h',
  hour_12: '12h',
  day: '1d',
  day_7: '7d',
  month: '30d',
  year: '1y',
  all: 'all',
} as const;
export type Interval = (typeof Interval)[keyof typeof Interval];

// The indicators of the coin chart. The native chart uses the same numbers. `Indicator[1]` gives
// the name "ma".

export enum Indicator {
  none = 0,
  ma = 1,
  ema = 2,
  boll = 3,
  sar = 4,
  vol = 5,
  macd = 6,
  kdj = 7,
  rsi = 8,
  stochRsi = 9,
  trix = 10,
  obv = 11,
  wr = 12,
  cci = 13,
  roc = 14,
  atr = 15,
  dmi = 16,
  vr = 17,
  psy = 18,
  bias = 19,
  arbr = 20,
  cr = 21,
  dma = 22,
  emv = 23,
}

export enum ChartStyleEnum {
  none = 0,
  candle = 1,
  line = 2,
}

/**
 * Which of the user's two chart styles applies: `chartStyle` for `oneRequest`, the only type in use
 * today, and `combinedChartStyle` for `twoRequest`.
 */
export enum CombineTypeEnum {
  oneRequest = 1,
  twoRequest = 2,
}

/** The places of the quick intervals above the candles, from left to right. */
export const intervalSlots = ['default1', 'default2', 'default3', 'default4'] as const;
export type IntervalSlot = (typeof intervalSlots)[number];

export type DefaultAreaIntervals = Readonly<Record<IntervalSlot, Interval>>;

export interface IndicatorSetting {
  main: Indicator;
  /** The indicators of the two charts below the main one. */
  sub1: Indicator;
  sub2: Indicator;
  /** The periods of the three moving averages. */
  maParams: number[];
  emaParams: number[];
  /** The period and the width of the Bollinger band. */
  bollParams: number[];
  chartStyle: ChartStyleEnum;
  combinedChartStyle: ChartStyleEnum;
  /** The time range that the chart covers when it is drawn as a line. */
  range: Interval;
  showOrderInfo: boolean;
  showAlertLine: boolean;
}

type OptionalField =
  | 'maParams'
  | 'emaParams'
  | 'bollParams'
  | 'chartStyle'
  | 'range'
  | 'showOrderInfo'
  | 'showAlertLine';

/** A change of the indicator settings. Fields that it leaves out take their defaults. */
export type IndicatorSettingChange = Omit<IndicatorSetting, OptionalField> &
  Partial<Pick<IndicatorSetting, OptionalField>>;
