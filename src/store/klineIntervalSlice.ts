/*
 * Keeps the interval of the price chart in the store and in local storage. Both the user's choice
 * and the value restored at the start go through `changeKlineInterval`.
 */
import { Interval } from '../device/chartTypes';
import { LocalStorage } from '../device/LocalStorage';
import { LocalStorageKey } from '../device/storageKeys';
import { oneOf } from '../device/storedValue';
import type { AppAction } from './AppAction';
import { TYPE_SETTING_KLINE_INTERVAL_CHANGED } from './actionTypes';
import { afterDispatch, dispatch } from './dispatch';

const defaultInterval: Interval = Interval.hour_4;

export function klineIntervalReducer(
  state: Interval = defaultInterval,
  action: AppAction,
): Interval {
  if (action.type !== TYPE_SETTING_KLINE_INTERVAL_CHANGED || action.data === state) return state;
  // Runs outside the reducer, and only for a new interval, so choosing the current one writes
  // nothing.
  afterDispatch(() => LocalStorage.set(LocalStorageKey.KEY_KLINE_INTERVAL, action.data));
  return action.data;
}

export function changeKlineInterval(interval: Interval): void {
  dispatch(TYPE_SETTING_KLINE_INTERVAL_CHANGED, interval);
}

export function initKlineInterval(): void {
  // A stored value that is no longer an `Interval` is replaced by the default of four hours.
  LocalStorage.get(LocalStorageKey.KEY_KLINE_INTERVAL).subscribe((stored) =>
    changeKlineInterval(oneOf(Object.values(Interval), stored, defaultInterval)),
  );
}
