import { DateFormatter } from '@kestrelvane/ui_base';
import { AppEventName } from '../device/AppEventName';
import { Constants } from '../device/Constants';
import { onNativeEvent } from '../device/nativeEvents';
import type { AppAction } from './AppAction';
import { TYPE_CHANGE_DATE_FORMATTER } from './actionTypes';
import { dispatch } from './dispatch';

export function dateFormatterReducer(
  state: DateFormatter = new DateFormatter(Constants.dateFormatType),
  action: AppAction,
): DateFormatter {
  if (action.type !== TYPE_CHANGE_DATE_FORMATTER || action.data === state.type) return state;
  return new DateFormatter(action.data);
}

/**
 * Keeps the date format up to date. Users change it in the native part of the app, which stores it
 * and sends an event.
 */
export function initDateFormatter(): void {
  onNativeEvent(AppEventName.TIME_FORMAT_CHANGED, (type) => {
    dispatch(TYPE_CHANGE_DATE_FORMATTER, type);
  });
}
