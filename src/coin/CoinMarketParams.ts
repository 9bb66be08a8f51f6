/** What the route "CoinMarket" is opened with; a push message may leave any of it out. */
export interface CoinMarketParams {
  exchange: string;
  /** As the exchange lists it: that of a perpetual ends in ".SWAP". */
  base: string;
  quote: string;
  fullName?: string;
}
