/**
 * The pairs that an exchange lists: how many for each quote coin, and how many perpetuals. The
 * largest coins are listed first.
 */
interface Listing {
  readonly quotes: Readonly<Record<string, number>>;
  readonly perpetuals?: number;
  readonly leveragedTokens?: boolean;
}

export const seedListings: Readonly<Record<string, Listing>> = {
  'quilmo.v2': { quotes: { USDT: 110, BTC: 20, ETH: 10 }, leveragedTokens: true },
  'quilmo.binance.swap': { quotes: {}, perpetuals: 40 },
  binance: { quotes: { USDT: 110, BTC: 60, ETH: 20, BNB: 12 }, perpetuals: 50 },
  kucoin: { quotes: { USDT: 110, BTC: 40, ETH: 12 } },
  okex: { quotes: { USDT: 90, BTC: 30, ETH: 10 } },
  mxc: { quotes: { USDT: 110, BTC: 10 }, perpetuals: 20 },
  bybit: { quotes: { USDT: 60 }, perpetuals: 40 },
  'huobi.pro': { quotes: { USDT: 80, BTC: 30 } },
  'gate.io': { quotes: { USDT: 110, BTC: 10 } },
  'coinbase.pro': { quotes: { USDT: 50, BTC: 15 } },
  'big.one': { quotes: { USDT: 20 } },
  bitget: { quotes: { USDT: 60 }, perpetuals: 40 },
  bitfinex: { quotes: { USDT: 40, BTC: 20 } },
  poloniex: { quotes: { USDT: 50, BTC: 30 } },
  probit: { quotes: { USDT: 30, BTC: 10 } },
  bitbns: { quotes: { USDT: 20 } },
  bitopro: { quotes: { USDT: 12 } },
  bittrex: { quotes: { USDT: 40, BTC: 30 } },
  ftx: { quotes: { USDT: 40 }, perpetuals: 20 },
  hbtc: { quotes: { USDT: 30 } },
  lbank: { quotes: { USDT: 40 } },
  liquid: { quotes: { USDT: 12, BTC: 8 } },
  indodax: { quotes: { USDT: 20 } },
  bithumb: { quotes: { BTC: 20 } },
  kraken: { quotes: { USDT: 40, BTC: 20 } },
  bitstamp: { quotes: { USDT: 20, BTC: 8 } },
};
