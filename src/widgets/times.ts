/** Histories of prices and balances count their times in whole seconds since 1970. */
export const HOUR = 3600;
export const DAY = 24 * HOUR;
/** The services have the prices of a whole hour this many seconds later. */
export const HOUR_PRICE_DELAY = 5;

/** Midnight of today in the device's time zone. */
export const startOfToday = (): number => new Date().setHours(0, 0, 0, 0) / 1000;

export const startOfHour = (): number => new Date().setMinutes(0, 0, 0) / 1000;

/**
 * Returns the value at `time`, interpolated from those of the whole hours before and after.
 * Histories have a value for each whole hour in UTC, but in some time zones midnight lies between
 * two of them.
 */
export const interpolateWithinHour = (time: number, before: number, after: number): number =>
  before + ((after - before) * (time % HOUR)) / HOUR;
