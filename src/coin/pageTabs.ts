import { isBotTradeSupported } from '@kestrelvane/trade_lib';

/** The tabs below the coin screen's chart. */
export enum MarketPageTabType {
  exchanges = 0,
  trade = 1,
  market = 2,
  money = 3,
  pedia = 4,
}

/** Whether pairs of the exchange have the tab: only some exchanges have an order book. */
export const isTabOffered = (tab: MarketPageTabType, exchange: string): boolean =>
  tab !== MarketPageTabType.market || isBotTradeSupported(exchange);

export const CoinSectionKey = {
  exchange: 'exchange',
  trade: 'trade',
  manualTrade: 'manualTrade',
  market: 'market',
  money: 'money',
  pedia: 'pedia',
} as const;
export type CoinSectionKey = (typeof CoinSectionKey)[keyof typeof CoinSectionKey];
