/**
 * The values in this file must not change: they are stored on devices and passed between the market
 * screens.
 */

export const SortMethod = { unknown: 'unknown', asc: 'up', desc: 'down' } as const;
export type SortMethod = (typeof SortMethod)[keyof typeof SortMethod];

export const SymbolSortKey = {
  pair: 'pair',
  vol: 'vol',
  price: 'price',
  changed: 'changed',
} as const;
export type SymbolSortKey = (typeof SymbolSortKey)[keyof typeof SymbolSortKey];

export const FeeRateSortKey = { coin: 'coin', rate: 'rate', annualized: 'annualized' } as const;
export type FeeRateSortKey = (typeof FeeRateSortKey)[keyof typeof FeeRateSortKey];

/** The tabs of the pair picker. */
export const TickerPageName = {
  PICKS: 'PICKS',
  USDT: 'USDT',
  BTC: 'BTC',
  ETH: 'ETH',
  BUSD: 'BUSD',
  BNB: 'BNB',
  USDC: 'USDC',
  STABLE: 'STABLE',
  LEVERAGE: 'LEVERAGE',
  /** The tab with pairs that support leveraged grid bots. */
  FUTURE: 'FUTURE',
  SWAP: 'SWAP',
} as const;
export type TickerPageName = (typeof TickerPageName)[keyof typeof TickerPageName];

export const MarketPriceType = { fiat: 'fiat', pair: 'pair' } as const;
export type MarketPriceType = (typeof MarketPriceType)[keyof typeof MarketPriceType];

export const RankCategory = {
  coinRank: 'coin',
  arbitrageRank: 'arbitrage',
  topGainer: 'Top Gainer',
  topLoser: 'Top Loser',
} as const;
export type RankCategory = (typeof RankCategory)[keyof typeof RankCategory];

export const ArbitragePage = {
  arbitrageRankPage: 'arbitrageRank',
  futureSpotCoinPage: 'futureSpotCoinPage',
} as const;
export type ArbitragePage = (typeof ArbitragePage)[keyof typeof ArbitragePage];
