/** Params of the route "CoinMarket". Push messages may omit any of them. */
export interface CoinMarketParams {
  exchange: string;
  /** The base as the exchange lists it. The base of a perpetual ends in ".SWAP". */
  base: string;
  quote: string;
  fullName?: string;
}
