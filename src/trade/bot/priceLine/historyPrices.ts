/** The period that the price chart covers: the price service's `interval`. */
export enum PriceLineRange {
  _7d = 1,
  _30d = 2,
  _90d = 3,
  _1y = 4,
}

/** A point of the price chart: the opening price of a candle. */
export interface PricePoint {
  /** When the candle begins, in seconds since 1970. */
  date: number;
  open: number;
}

const lookBackDays: Record<PriceLineRange, number> = {
  [PriceLineRange._7d]: 7,
  [PriceLineRange._30d]: 30,
  [PriceLineRange._90d]: 90,
  [PriceLineRange._1y]: 365,
};

const thinningSteps: Record<PriceLineRange, number> = {
  [PriceLineRange._7d]: 4,
  [PriceLineRange._30d]: 4,
  [PriceLineRange._90d]: 12,
  [PriceLineRange._1y]: 2,
};

/**
 * When the price chart has more points than this, `thinPrices` leaves some out: they couldn't be
 * told apart on a phone.
 */
const MAX_POINTS = 169;

/**
 * Returns the start and the end of a range in seconds. The range starts at midnight of its first
 * day.
 */
export function spanOf(range: PriceLineRange, now: number) {
  const day = new Date(now);
  // Subtracts calendar days, not hours: with daylight saving time, a day can have 23 or 25 hours.
  day.setDate(day.getDate() - lookBackDays[range]);
  return { start: day.setHours(0, 0, 0, 0) / 1000, end: Math.floor(now / 1000) };
}

/**
 * Reduces a long list of prices for the chart: keeps every second, fourth or twelfth point,
 * depending on the range, and always the last one.
 */
export function thinPrices(prices: readonly PricePoint[], range: PriceLineRange): PricePoint[] {
  if (prices.length <= MAX_POINTS) return [...prices];
  const last = prices.length - 1;
  const thinned = prices.filter((_, index) => index < last && index % thinningSteps[range] === 0);
  const newest = prices[last];
  if (newest && newest.date !== thinned.at(-1)?.date) thinned.push(newest);
  return thinned;
}
