/*
 * Keeps the four chart intervals of the default area in the store and in the storage. At the
 * start, the stored row is checked and dispatched like a change by the user; the reducer stores a
 * row only if it differs from the current one.
 */
import { isOneOf, isRecord } from '@kestrelvane/trade_lib';
import { type DefaultAreaIntervals, Interval, intervalSlots } from '../device/chartTypes';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import type { AppAction } from './AppAction';
import { TYPE_SETTING_DEFAULT_AREA_CHANGED } from './actionTypes';
import { afterDispatch, dispatch } from './dispatch';

/**
 * Four different intervals, used at the first start and whenever the stored row is invalid.
 */
const initialIntervals: DefaultAreaIntervals = {
  default1: Interval.minute_15,
  default2: Interval.hour_4,
  default3: Interval.day,
  default4: Interval.day_7,
};

export function defaultAreaSettingReducer(
  state: DefaultAreaIntervals = initialIntervals,
  action: AppAction,
): DefaultAreaIntervals {
  if (action.type !== TYPE_SETTING_DEFAULT_AREA_CHANGED) return state;
  const intervals = action.data;
  // Compares slot by slot, since a row read from the storage is never the same object. Changing
  // `default3` alone is enough for a new state.
  if (intervalSlots.every((slot) => intervals[slot] === state[slot])) return state;
  afterDispatch(() => LocalStorage.setObject(LocalStorageKey.KEY_DEFAULT_AREA_SETTING, intervals));
  return intervals;
}

export function changeDefaultAreaSetting(intervals: DefaultAreaIntervals): void {
  dispatch(TYPE_SETTING_DEFAULT_AREA_CHANGED, intervals);
}

/**
 * Whether all four stored intervals are valid. If one isn't, all four are reset: a default for this
 * one alone could be the same as another.
 */
const isIntervalRow = (stored: unknown): stored is DefaultAreaIntervals =>
  isRecord(stored) && intervalSlots.every((slot) => isOneOf(Object.values(Interval), stored[slot]));

/**
 * With nothing valid stored, this dispatches the initial row; if the state still holds it, nothing
 * is written.
 */
export function initDefaultAreaSetting(): void {
  LocalStorage.getObject(LocalStorageKey.KEY_DEFAULT_AREA_SETTING).subscribe((stored) =>
    changeDefaultAreaSetting(isIntervalRow(stored) ? stored : initialIntervals),
  );
}
