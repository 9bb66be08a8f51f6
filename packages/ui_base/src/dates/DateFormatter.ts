import { DateFormatterType } from './DateFormatterType';
import { formatDate } from './formatDate';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;
const DAY = 24 * HOUR;

// Two patterns look like typing errors, but aren't: "hhh" is written with two digits, like "hh", and
// `yearMonth` begins with the month in `ymd`, and with the year in `mdy`.
const DAY_PATTERNS = {
  [DateFormatterType.ymd]: {
    yearDay: 'yyyy/MM/dd',
    yearMonth: 'MM/yyyy',
    monthDay: 'MM/dd',
    monthMinute: 'MM/dd hh:mm',
  },
  [DateFormatterType.mdy]: {
    yearDay: 'MM/dd/yyyy',
    yearMonth: 'yyyy/MM',
    monthDay: 'MM/dd',
    monthMinute: 'MM/dd hhh:mm',
  },
  [DateFormatterType.dmy]: {
    yearDay: 'dd/MM/yyyy',
    yearMonth: 'MM/yyyy',
    monthDay: 'dd/MM',
    monthMinute: 'dd/MM hh:mm',
  },
};

/**
 * Formats times in the user's order of day, month and year. Each method uses the pattern with the
 * same name (`year_day` and `yearDay`), which charts read directly. The default time is now.
 */
export class DateFormatter {
  readonly type: DateFormatterType;
  readonly hourMillisecond = 'hh:mm:ss SSS';
  readonly hourSecond = 'hh:mm:ss';
  readonly hourMinute = 'hh:mm';
  readonly yearSecond: string;
  readonly yearMinute: string;
  readonly yearMinuteWeek: string;
  readonly yearDay: string;
  readonly yearMonth: string;
  readonly monthMinute: string;
  readonly monthDay: string;

  constructor(type?: number) {
    this.type =
      type === DateFormatterType.mdy || type === DateFormatterType.dmy
        ? type
        : DateFormatterType.ymd;
    const { yearDay, yearMonth, monthDay, monthMinute } = DAY_PATTERNS[this.type];
    this.yearSecond = `${yearDay} hh:mm:ss`;
    this.yearMinute = `${yearDay} hh:mm`;
    this.yearMinuteWeek = `${yearDay} hh:mm E`;
    this.yearDay = yearDay;
    this.yearMonth = yearMonth;
    this.monthMinute = monthMinute;
    this.monthDay = monthDay;
  }

  hour_millisecond(time = Date.now()) {
    return formatDate(time, this.hourMillisecond);
  }

  hour_second(time = Date.now()) {
    return formatDate(time, this.hourSecond);
  }

  hour_minute(time = Date.now()) {
    return formatDate(time, this.hourMinute);
  }

  year_second(time = Date.now()) {
    return formatDate(time, this.yearSecond);
  }

  year_minute(time = Date.now()) {
    return formatDate(time, this.yearMinute);
  }

  year_minute_week(time = Date.now()) {
    return formatDate(time, this.yearMinuteWeek);
  }

  year_day(time = Date.now()) {
    return formatDate(time, this.yearDay);
  }

  year_month(time = Date.now()) {
    return formatDate(time, this.yearMonth);
  }

  month_minute(time = Date.now()) {
    return formatDate(time, this.monthMinute);
  }

  month_day(time = Date.now()) {
    return formatDate(time, this.monthDay);
  }

  static format(time: number, pattern: string) {
    return formatDate(time, pattern);
  }

  /** Splits a duration, for texts such as "3d 4h". */
  static getFormatTimeLasting(milliseconds: number) {
    const lasting = Math.max(0, milliseconds);
    return {
      day: Math.floor(lasting / DAY),
      hour: Math.floor((lasting % DAY) / HOUR),
      minute: Math.floor((lasting % HOUR) / MINUTE),
      second: Math.floor((lasting % MINUTE) / SECOND),
    };
  }

  /** Whole days since `time`; 0 when it is missing. */
  static getDiffNowDays(time?: number) {
    return time && time > 0 ? Math.floor((Date.now() - time) / DAY) : 0;
  }
}
