/** All times of the portfolio are in whole seconds since 1970. */
export const HOUR = 3600;
export const DAY = 24 * HOUR;

export const nowInSeconds = (): number => Math.floor(Date.now() / 1000);

/** Midnight, where the device is. */
export const startOfToday = (): number => new Date().setHours(0, 0, 0, 0) / 1000;

export const startOfHour = (): number => new Date().setMinutes(0, 0, 0) / 1000;
