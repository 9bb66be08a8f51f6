/** One coin as the coin-cap service ranks it. Money in US dollars, shares as fractions. */
export interface CoinCapItem {
  /** By market value, from 1. */
  rank: number;
  symbol: string;
  name: string;
  total_value: number;
  /** Of the value of all coins. */
  cap_percent: number;
  price: number;
  change_percent: number;
  volume_24h: number;
  turnover_rate: number;
}

/** The whole market. */
export interface CoinCapTotal {
  cap_total: number;
  cap_change_percent_24h: number;
  cap_change_percent_7d: number;
  cap_change_percent_30d: number;
}
