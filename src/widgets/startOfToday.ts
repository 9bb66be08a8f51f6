/** Returns today's midnight in the device's time zone, in seconds since 1970. */
export const startOfToday = (): number => new Date().setHours(0, 0, 0, 0) / 1000;
