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

/** The types of manual orders. `grid_order` is a ladder of limit orders. */
export const ManualTradeType = {
  limit_order: 'limit_order',
  market_order: 'market_order',
  grid_order: 'grid_order',
} as const;
export type ManualTradeType = ValueOf<typeof ManualTradeType>;

/** Alternatives to a market order that is too big for the order book. */
export const MARKET_TRADE_BIG_AMOUNT_TYPE = { limit: 'limit', twap: 'twap' } as const;

/** The quick choices for the quantity of an order, as fractions of the available balance. */
export const ManualTradeQuantityTags = {
  names: ['25%', '50%', '75%', '100%'],
  values: [0.25, 0.5, 0.75, 1],
} as const;
