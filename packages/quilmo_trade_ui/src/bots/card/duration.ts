import { NumberCommonUtils } from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

interface DurationParts {
  day: string;
  hour: string;
  minute: string;
  second: string;
}

const twoDigits = (value: number) => NumberCommonUtils.complementDigit(Math.floor(value), 2);

/**
 * Splits a duration in milliseconds into days, hours, minutes and seconds. A missing or negative
 * duration counts as 0.
 */
export const getFormatTimeLasting = (duration?: number | null): DurationParts => {
  const lasting = duration && duration > 0 ? duration : 0;
  return {
    day: twoDigits(lasting / DAY),
    hour: twoDigits((lasting % DAY) / HOUR),
    minute: twoDigits((lasting % HOUR) / MINUTE),
    second: twoDigits((lasting % MINUTE) / SECOND),
  };
};

/** Formats a duration in milliseconds in whole hours, like "02" or "168". */
export const wholeHours = (milliseconds: number): string =>
  twoDigits(milliseconds > 0 ? milliseconds / HOUR : 0);

/** Formats a duration, like "01d02h03m04s". */
export const durationText = (milliseconds: number, $st: Str): string => {
  const { day, hour, minute, second } = getFormatTimeLasting(milliseconds);
  return [
    day,
    $st('grid_order_lasting_day'),
    hour,
    $st('grid_order_lasting_hour'),
    minute,
    $st('grid_order_lasting_minute'),
    second,
    $st('grid_order_lasting_second'),
  ].join('');
};

/** Formats the time until an event within a day, like "01H05M09s". */
export const countdownText = (milliseconds: number, $st: Str): string => {
  const { hour, minute, second } = getFormatTimeLasting(milliseconds);
  return [
    $st('trading_view_interval_tab_hour', { interval: hour }),
    $st('trading_view_interval_tab_minute', { interval: minute }),
    second,
    $st('grid_order_lasting_second'),
  ].join('');
};
