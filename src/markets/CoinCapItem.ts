/** A coin in the coin-cap service's ranking. Money is in US dollars, percentages are fractions. */
export interface CoinCapItem {
  /** Rank by market value, from 1. */
  rank: number;
  symbol: string;
  name: string;
  total_value: number;
  /** The coin's market value as a fraction of that of all coins. */
  cap_percent: number;
  price: number;
  change_percent: number;
  volume_24h: number;
  turnover_rate: number;
}

/** The value of all coins together, and its changes as fractions. */
export interface CoinCapTotal {
  cap_total: number;
  cap_change_percent_24h: number;
  cap_change_percent_7d: number;
  cap_change_percent_30d: number;
}
