/*
 * Turns chart settings into the names that users see, and lists the indicators available on the
 * platform. Interval names come from the translated messages, while the names of indicators and
 * chart styles are the same in every language. The naming functions throw on an unknown value
 * instead of showing an empty label.
 */
import { Constants } from '../device/Constants';
import { ChartStyleEnum, Indicator, Interval } from '../device/chartTypes';
import i18n from '../messages/I18nWrapper';

/**
 * Each unit is the last part of a message key.
 */
type IntervalUnit = 'time' | 'minute' | 'hour' | 'day' | 'week' | 'month' | 'year' | 'all';

/**
 * The `Record` type makes the compiler demand an entry for a new interval. Seven days are shown as
 * one week.
 */
const INTERVAL_NAMES: Readonly<Record<Interval, [unit: IntervalUnit, count?: number]>> = {
  [Interval.time]: ['time'],
  [Interval.minute]: ['minute', 1],
  [Interval.minute_5]: ['minute', 5],
  [Interval.minute_15]: ['minute', 15],
  [Interval.minute_30]: ['minute', 30],
  [Interval.hour]: ['hour', 1],
  [Interval.hour_4]: ['hour', 4],
  [Interval.hour_8]: ['hour', 8],
  [Interval.hour_12]: ['hour', 12],
  [Interval.day]: ['day', 1],
  [Interval.day_7]: ['week', 1],
  [Interval.month]: ['month', 1],
  [Interval.year]: ['year', 1],
  [Interval.all]: ['all'],
};

export function intervalToDisplayName(interval: Interval): string {
  const name = INTERVAL_NAMES[interval];
  if (!name) throw new Error('unknown interval');
  const [unit, count] = name;
  // `hour_4` gives the key "trading_view_interval_tab_hour" with the number 4. For `time` and
  // `all`, the number is undefined.
  return i18n.strings(`trading_view_interval_tab_${unit}`, { interval: count });
}

/**
 * Returns the name of an indicator in capitals, as traders write it. Only "StochRsi" is an
 * exception.
 */
export function indicatorToDisplayName(indicator: Indicator): string {
  // Looks up the member's name by its value: `macd` is found as "macd" and shown as "MACD".
  const name = Indicator[indicator];
  if (name === undefined) throw new Error('unknown indicator');
  return indicator === Indicator.stochRsi ? 'StochRsi' : name.toUpperCase();
}

const CHART_STYLE_NAMES: Readonly<Record<ChartStyleEnum, string>> = {
  [ChartStyleEnum.none]: 'NONE',
  [ChartStyleEnum.candle]: 'Candle',
  [ChartStyleEnum.line]: 'Line',
};

export function ChartStyleToDisplayName(style: ChartStyleEnum): string {
  const name = CHART_STYLE_NAMES[style];
  if (!name) throw new Error('unknown chart style');
  return name;
}

/** Returns the indicators for the charts below the candles, in menu order. */
export function getSupportedSubIndicator(): Indicator[] {
  // Returns a list of one or none, so that spreading it leaves no gap in the menu. The platform is
  // read at each call.
  const androidOnly = (indicator: Indicator) => (Constants.isAndroid ? [indicator] : []);
  return [
    Indicator.macd,
    Indicator.kdj,
    Indicator.rsi,
    ...androidOnly(Indicator.stochRsi),
    Indicator.trix,
    Indicator.obv,
    Indicator.wr,
    Indicator.cci,
    Indicator.roc,
    Indicator.dmi,
    Indicator.vr,
    Indicator.psy,
    Indicator.bias,
    Indicator.arbr,
    ...androidOnly(Indicator.cr),
    Indicator.dma,
    ...androidOnly(Indicator.emv),
  ];
}
