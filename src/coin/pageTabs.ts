/** The tabs below the coin screen's chart. */
export enum MarketPageTabType {
  exchanges = 0,
  trade = 1,
  market = 2,
  money = 3,
  pedia = 4,
}

export const CoinSectionKey = {
  exchange: 'exchange',
  trade: 'trade',
  manualTrade: 'manualTrade',
  market: 'market',
  money: 'money',
  pedia: 'pedia',
} as const;
export type CoinSectionKey = (typeof CoinSectionKey)[keyof typeof CoinSectionKey];
