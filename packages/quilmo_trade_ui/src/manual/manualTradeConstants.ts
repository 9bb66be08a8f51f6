type ValueOf<T> = T[keyof T];

export const BuyAndSellTabSelectsEnum = {
  TAB_BUY: 'buy',
  TAB_SELL: 'sell',
  TAB_SWAP: 'swap',
} as const;
export type BuyAndSellTabSelectsEnum = ValueOf<typeof BuyAndSellTabSelectsEnum>;

export const BuyAndSellTabList = [
  { key: BuyAndSellTabSelectsEnum.TAB_BUY, str_name: 'trade_buy' },
  { key: BuyAndSellTabSelectsEnum.TAB_SELL, str_name: 'trade_sell' },
  { key: BuyAndSellTabSelectsEnum.TAB_SWAP, str_name: 'trade_swap' },
] as const;

/** The kinds of order that a trader places by hand; the last is a ladder of limit orders. */
export const ManualTradeType = {
  limit_order: 'limit_order',
  market_order: 'market_order',
  grid_order: 'grid_order',
} as const;
export type ManualTradeType = ValueOf<typeof ManualTradeType>;

/** What is offered in place of a market order that is too big for the book. */
export const MARKET_TRADE_BIG_AMOUNT_TYPE = { limit: 'limit', twap: 'twap' } as const;

/** Shares of what is available. */
export const ManualTradeQuantityTags = {
  names: ['25%', '50%', '75%', '100%'],
  values: [0.25, 0.5, 0.75, 1],
} as const;
