/**
 * The pairs that an exchange lists: how many for each quote coin, and how many perpetuals. The
 * largest coins are listed first.
 */
interface Listing {
  /** How much of a coin's trading volume is on this exchange. */
  readonly volumePercent: number;
  /**
   * Each number is how many of the largest coins to take before unsuitable ones are dropped. The
   * quote coin itself is left out, and BTC is a base only against USDT, so an entry such as `BTC:
   * 20` gives at most 20 pairs, and 19 when BTC is among those coins.
   */
  readonly quotes: Readonly<Record<string, number>>;
  /**
   * Counted after USDC is left out, unlike `quotes`. These pairs get the suffix `.SWAP` on their
   * base and are quoted in USDT. Without a number the exchange has none.
   */
  readonly perpetuals?: number;
  /**
   * Adds the whole table of leveraged tokens, each quoted in USDT.
   */
  readonly leveragedTokens?: boolean;
}

/**
 * The keys are copied into the `exchange` field of each market, so they must equal the ids that
 * keys, favourites and bots use.
 */
export const seedListings: Readonly<Record<string, Listing>> = {
  'quilmo.v2': {
    volumePercent: 1.6,
    quotes: { USDT: 110, BTC: 20, ETH: 10 },
    leveragedTokens: true,
  },
  'quilmo.binance.swap': { volumePercent: 12, quotes: {}, perpetuals: 40 },
  binance: { volumePercent: 31, quotes: { USDT: 110, BTC: 60, ETH: 20, BNB: 12 }, perpetuals: 50 },
  kucoin: { volumePercent: 4.2, quotes: { USDT: 110, BTC: 40, ETH: 12 } },
  okex: { volumePercent: 10.4, quotes: { USDT: 90, BTC: 30, ETH: 10 } },
  mxc: { volumePercent: 4.9, quotes: { USDT: 110, BTC: 10 }, perpetuals: 20 },
  bybit: { volumePercent: 11.2, quotes: { USDT: 60 }, perpetuals: 40 },
  'huobi.pro': { volumePercent: 3.7, quotes: { USDT: 80, BTC: 30 } },
  'gate.io': { volumePercent: 5.8, quotes: { USDT: 110, BTC: 10 } },
  'coinbase.pro': { volumePercent: 8.6, quotes: { USDT: 50, BTC: 15 } },
  'big.one': { volumePercent: 0.07, quotes: { USDT: 20 } },
  bitget: { volumePercent: 7.3, quotes: { USDT: 60 }, perpetuals: 40 },
  bitfinex: { volumePercent: 1.9, quotes: { USDT: 40, BTC: 20 } },
  poloniex: { volumePercent: 0.6, quotes: { USDT: 50, BTC: 30 } },
  probit: { volumePercent: 0.25, quotes: { USDT: 30, BTC: 10 } },
  bitbns: { volumePercent: 0.03, quotes: { USDT: 20 } },
  bitopro: { volumePercent: 0.12, quotes: { USDT: 12 } },
  bittrex: { volumePercent: 0.45, quotes: { USDT: 40, BTC: 30 } },
  ftx: { volumePercent: 0.8, quotes: { USDT: 40 }, perpetuals: 20 },
  hbtc: { volumePercent: 0.2, quotes: { USDT: 30 } },
  lbank: { volumePercent: 1.1, quotes: { USDT: 40 } },
  liquid: { volumePercent: 0.1, quotes: { USDT: 12, BTC: 8 } },
  indodax: { volumePercent: 0.15, quotes: { USDT: 20 } },
  bithumb: { volumePercent: 0.9, quotes: { BTC: 20 } },
  kraken: { volumePercent: 3.1, quotes: { USDT: 40, BTC: 20 } },
  bitstamp: { volumePercent: 1.4, quotes: { USDT: 20, BTC: 8 } },
};
