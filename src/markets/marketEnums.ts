/** Choices of market lists that this app doesn't offer: none of its screens uses these values. */

export const SortMethod = { unknown: 'unknown', asc: 'up', desc: 'down' } as const;
/**
 * The union of the values 'unknown', 'up' and 'down': the key `asc` is not a member.
 */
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

export const MarketPriceType = { fiat: 'fiat', pair: 'pair' } as const;
export type MarketPriceType = (typeof MarketPriceType)[keyof typeof MarketPriceType];

/**
 * A value can't be derived from its key: `coinRank` is 'coin', but `topGainer` is 'Top Gainer'
 * with a space and capitals.
 */
export const RankCategory = {
  coinRank: 'coin',
  arbitrageRank: 'arbitrage',
  topGainer: 'Top Gainer',
  topLoser: 'Top Loser',
} as const;
export type RankCategory = (typeof RankCategory)[keyof typeof RankCategory];

/**
 * The first value drops the "Page" of its key, while the second equals its key.
 */
export const ArbitragePage = {
  arbitrageRankPage: 'arbitrageRank',
  futureSpotCoinPage: 'futureSpotCoinPage',
} as const;
export type ArbitragePage = (typeof ArbitragePage)[keyof typeof ArbitragePage];
