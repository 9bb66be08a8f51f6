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
