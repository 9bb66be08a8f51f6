/*
 * Keeps the chart's indicator settings in the store and in local storage. A change from the chart
 * and the settings restored at the start take the same path: `changeIndicatorSetting` dispatches
 * them, and the reducer fills in missing fields, compares the result with the state and stores it
 * if it differs. Stored data is checked field by field before it is dispatched, so one bad field
 * doesn't cost the user the others.
 */
import { isNumber, isRecord } from '@kestrelvane/trade_lib';
import {
  ChartStyleEnum,
  Indicator,
  type IndicatorSetting,
  type IndicatorSettingChange,
  Interval,
} from '../device/chartTypes';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import { oneOf } from '../device/storedValue';
import type { AppAction } from './AppAction';
import { TYPE_SETTING_INDICATOR_CHANGED } from './actionTypes';
import { afterDispatch, dispatch } from './dispatch';

/**
 * Serves as the state before anything is restored and as the source of every fallback below. The
 * lengths of the parameter lists also matter: `parametersOr` accepts a stored list only if it is
 * as long as the one here.
 */
export const defaultIndicatorSetting: IndicatorSetting = {
  main: Indicator.ma,
  sub1: Indicator.vol,
  sub2: Indicator.none,
  maParams: [5, 10, 20],
  emaParams: [5, 10, 20],
  bollParams: [21, 2],
  chartStyle: ChartStyleEnum.candle,
  combinedChartStyle: ChartStyleEnum.line,
  range: Interval.day,
  showOrderInfo: true,
  showAlertLine: true,
};

/**
 * Converts the chart's indicator settings into a text, to compare them with others. The order of
 * their fields doesn't matter.
 */
const toComparable = (setting: IndicatorSetting) => JSON.stringify(Object.entries(setting).sort());

/**
 * Replaces the missing fields of a change by their defaults, except for the three indicators: those
 * are always the user's choice.
 */
function complete(change: IndicatorSettingChange): IndicatorSetting {
  // The fallback is the default and not the current state: a change without `range` sets the range
  // back to `Interval.day`, even if the user had another one.
  const fallback = defaultIndicatorSetting;
  return {
    ...change,
    maParams: change.maParams ?? fallback.maParams,
    emaParams: change.emaParams ?? fallback.emaParams,
    bollParams: change.bollParams ?? fallback.bollParams,
    chartStyle: change.chartStyle ?? fallback.chartStyle,
    combinedChartStyle: change.combinedChartStyle ?? fallback.combinedChartStyle,
    range: change.range ?? fallback.range,
    showOrderInfo: change.showOrderInfo ?? fallback.showOrderInfo,
    showAlertLine: change.showAlertLine ?? fallback.showAlertLine,
  };
}

export function indicatorSettingReducer(
  state: IndicatorSetting = defaultIndicatorSetting,
  action: AppAction,
): IndicatorSetting {
  if (action.type !== TYPE_SETTING_INDICATOR_CHANGED) return state;
  const setting = complete(action.data);
  // `complete` creates a new object each time, so comparing references would never find two equal
  // settings. Returning the old state avoids a re-render and a needless write.
  if (toComparable(setting) === toComparable(state)) return state;
  afterDispatch(() => LocalStorage.setObject(LocalStorageKey.KEY_INDICATOR_SETTING, setting));
  return setting;
}

export function changeIndicatorSetting(setting: IndicatorSettingChange): void {
  dispatch(TYPE_SETTING_INDICATOR_CHANGED, setting);
}

/**
 * A numeric enum also maps its numbers back to names, so `Object.values` returns both. Only the
 * numbers are valid settings.
 */
const INDICATORS = Object.values(Indicator).filter(isNumber);
const CHART_STYLES = Object.values(ChartStyleEnum).filter(isNumber);

/**
 * Returns the stored parameters of an indicator if they are valid, and `fallback` otherwise. The
 * chart draws a fixed number of lines and needs a parameter for each.
 */
const parametersOr = (fallback: number[], value: unknown): number[] =>
  Array.isArray(value) && value.length === fallback.length && value.every(isNumber)
    ? value
    : fallback;

/**
 * Stored data that isn't a record counts as an empty one. A stored `maParams` of [5, 10] is too
 * short and becomes [5, 10, 20], while the other fields keep their valid values.
 */
function readIndicatorSetting(stored: unknown): IndicatorSetting {
  const fields = isRecord(stored) ? stored : {};
  const fallback = defaultIndicatorSetting;
  return {
    main: oneOf(INDICATORS, fields.main, fallback.main),
    sub1: oneOf(INDICATORS, fields.sub1, fallback.sub1),
    sub2: oneOf(INDICATORS, fields.sub2, fallback.sub2),
    maParams: parametersOr(fallback.maParams, fields.maParams),
    emaParams: parametersOr(fallback.emaParams, fields.emaParams),
    bollParams: parametersOr(fallback.bollParams, fields.bollParams),
    chartStyle: oneOf(CHART_STYLES, fields.chartStyle, fallback.chartStyle),
    combinedChartStyle: oneOf(CHART_STYLES, fields.combinedChartStyle, fallback.combinedChartStyle),
    range: oneOf(Object.values(Interval), fields.range, fallback.range),
    showOrderInfo: oneOf([true, false], fields.showOrderInfo, fallback.showOrderInfo),
    showAlertLine: oneOf([true, false], fields.showAlertLine, fallback.showAlertLine),
  };
}

/**
 * A restored setting that differs from the state is also written back, because it passes through
 * the reducer.
 */
export function initIndicatorSetting(): void {
  LocalStorage.getObject(LocalStorageKey.KEY_INDICATOR_SETTING).subscribe((stored) =>
    changeIndicatorSetting(readIndicatorSetting(stored)),
  );
}
