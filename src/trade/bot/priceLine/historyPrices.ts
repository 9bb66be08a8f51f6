export enum PriceLineRange {
  _7d = 1,
  _30d = 2,
  _90d = 3,
  _1y = 4,
}

/** As much of a candle as the line needs. */
export interface PricePoint {
  /** Unix time in seconds. */
  date: number;
  open: number;
}

const DAY = 24 * 3600;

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

/** More points than this can't be told apart on a phone. */
const MOST_POINTS = 169;

/** From the midnight that begins the range's first day, in seconds. */
export function spanOf(range: PriceLineRange, now: number) {
  const end = Math.floor(now / 1000);
  const start = new Date((end - lookBackDays[range] * DAY) * 1000).setHours(0, 0, 0, 0) / 1000;
  return { start, end };
}

/** Takes every few points, and always the last one. */
export function thinPrices(prices: readonly PricePoint[], range: PriceLineRange): PricePoint[] {
  if (prices.length <= MOST_POINTS) return [...prices];
  const last = prices.length - 1;
  const kept = prices.filter((_, index) => index < last && index % thinningSteps[range] === 0);
  const newest = prices[last];
  if (newest && newest.date !== kept.at(-1)?.date) kept.push(newest);
  return kept;
}
