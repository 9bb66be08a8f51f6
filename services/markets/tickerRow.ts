import type { Ticker } from './prices';

/** Converts a ticker to the field names that most services use. */
export const tickerRow = (ticker: Ticker) => ({
  market: ticker.exchange,
  base: ticker.base,
  quote: ticker.quote,
  full_name: ticker.fullName,
  price: ticker.price,
  fiat: ticker.fiat,
  change_percent: ticker.change,
  high: ticker.high,
  low: ticker.low,
  volume: ticker.baseVolume,
  volume_to: ticker.quoteVolume,
});
