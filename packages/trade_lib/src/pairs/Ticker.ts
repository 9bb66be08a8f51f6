export interface Ticker {
  /** The exchange id; set only in the lists of the ticker socket. */
  exchange?: string;
  fullName?: string;
  /** The pair, in the form "BTC/USDT". */
  symbol: string;
  base: string;
  quote: string;
  latest: number;
  /** The last price in the user's own currency. */
  fiat?: number;
  latestAmount?: number;
  /** The price change over 24 hours, as a fraction. */
  changePercent?: number;
  /**
   * The price 24 hours ago. In the operator's tickers it is only approximate: the change is subtracted
   * as a fraction of the latest price, not of the old one.
   */
  prev24HPrice: number;
  high: number;
  low: number;
  baseVol: number;
  quoteVol: number;
  prePrice?: number;
  /** Whether the last price change was a rise. */
  isPriceUp?: boolean;
  /** When the quotation socket received the ticker, in milliseconds since 1970. */
  receivedAt?: number;
}
