import { DAY } from '../widgets/times';

/**
 * Returns a time on the date of a day that begins at `start`, for the device's time zone. The services
 * begin a day at midnight UTC, when it is still the evening before in America.
 */
export function dateOfDay(start: number): Date {
  const day = new Date(start * 1000);
  if (start % DAY !== 0) return day;
  return new Date(day.getUTCFullYear(), day.getUTCMonth(), day.getUTCDate());
}
