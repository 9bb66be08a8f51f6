/** The price of one pair. */
export interface Ticker {
  /** Exchange id; only the lists of the ticker socket fill it. */
  exchange?: string;
  fullName?: string;
  /** "BTC/USDT" */
  symbol: string;
  base: string;
  quote: string;
  latest: number;
  /** The last price in the user's own currency. */
  fiat?: number;
  latestAmount?: number;
  /** Change over 24 hours as a fraction. */
  changePercent?: number;
  prev24HPrice: number;
  high: number;
  low: number;
  baseVol: number;
  quoteVol: number;
  /** The price before the last one. */
  prePrice?: number;
  /** The direction of the last price change. */
  isPriceUp?: boolean;
}
