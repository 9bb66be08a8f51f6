/** The milliseconds since a time of `Date.now()`; 0 if the device's clock has been set back. */
export const msSince = (time: number): number => Math.max(0, Date.now() - time);
