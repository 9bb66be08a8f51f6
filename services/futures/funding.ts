export const FUNDING_RATE = 0.0001;
export const FUNDING_PERIOD = 8 * 3_600_000;

/**
 * Returns the rate and the time of the next funding fee. Long positions pay it to short positions
 * at 0:00, 8:00 and 16:00 UTC.
 */
export const nextFunding = (now = Date.now()): { rate: number; time: number } => ({
  rate: FUNDING_RATE,
  time: (Math.floor(now / FUNDING_PERIOD) + 1) * FUNDING_PERIOD,
});
