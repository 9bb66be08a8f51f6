import type { Ticker } from './Ticker';

/** The quotation service sends or confirms the price of a working pair more often than this. */
const MAX_LIVE_AGE_MS = 10_000;

/**
 * Milliseconds since the ticker was received; since 1970 if that is unknown. A time in the future
 * counts like one in the past: the device's clock has been changed since.
 */
export const tickerAge = (ticker: Ticker | undefined): number =>
  Math.abs(Date.now() - (ticker?.receivedAt ?? 0));

/** The ticker, unless it is old: nothing may be computed from an old price without saying so. */
export const liveTicker = (ticker: Ticker | undefined): Ticker | undefined =>
  tickerAge(ticker) < MAX_LIVE_AGE_MS ? ticker : undefined;
