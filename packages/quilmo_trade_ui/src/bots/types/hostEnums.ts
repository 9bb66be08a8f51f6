import { ExchangeOrderType } from '@kestrelvane/trade_lib';

/*
 * Values for other host apps. No screen of this app uses any of them.
 */

type ValueOf<T> = T[keyof T];

export const TradePageSetting = { copyTrade: 0, bot: 1, manual: 2, statistic: 3 } as const;
export type TradePageSetting = ValueOf<typeof TradePageSetting>;

const noOrders = { all: [], current: [], others: [] };

/**
 * The bot lists before anything is loaded, by the state of the bots and then by the pair filter.
 */
export const defaultBotTradeOrders = {
  running: noOrders,
  canceling: noOrders,
  canceled: noOrders,
  history: noOrders,
  retry: noOrders,
} as const;

export const BotTabType = { myBots: 'myBots' } as const;
export type BotTabType = ValueOf<typeof BotTabType>;

export const FutureManualTab = {
  buy: 'BUY',
  sell: 'SELL',
  position: 'POSITION',
  position_all: 'POSITION_ALL',
  position_pair: 'POSITION_PAIR',
} as const;
export type FutureManualTab = ValueOf<typeof FutureManualTab>;

export const HistoryOrderTab = { botOrder: 0, manualOrder: 1 } as const;
export type HistoryOrderTab = ValueOf<typeof HistoryOrderTab>;

/** The screen that created a manual order, sent as the order's `from`. */
export const manualOrderSource = { trade: 'trade', order: 'order', slPro: 'slPro' } as const;

export const FuturePositionCardAction = {
  closePosition: 'closePosition',
  leverageAdjustment: 'leverageAdjustment',
  profitAndLoss: 'profitAndLoss',
} as const;
export type FuturePositionCardAction = ValueOf<typeof FuturePositionCardAction>;

// This app gets the limits for a leverage from the exchange.
export const MIN_LEVERAGE = 1;
export const MAX_LEVERAGE = 25;

export const TradePublisherContactType = {
  none: 'none',
  wechat: 'wechat',
  line: 'line',
  telegram: 'telegram',
  kakao: 'kakaotalk',
  official: 'quilmo',
} as const;
export type TradePublisherContactType = ValueOf<typeof TradePublisherContactType>;

/** The condition that users must meet before they can copy a publisher's strategy. */
export const TradePublisherRequirementType = { balance: 'balance_in_usd' } as const;
export type TradePublisherRequirementType = ValueOf<typeof TradePublisherRequirementType>;

export const publishTypeEnum = {
  postAndShowOrder: 1,
  postAndNotShowOrder: 2,
  official: 3,
} as const;

/** The action for which an arbitrage bot warns of a wide price gap. */
export const FSAOrderGapTip = {
  reducePosition: 'reducePosition',
  closePosition: 'closePosition',
} as const;
export type FSAOrderGapTip = ValueOf<typeof FSAOrderGapTip>;

/**
 * Name of a `DeviceEventEmitter` event: the user has closed the message about a released profit.
 */
export const ReleaseSuccessViewCancelByHandle = 'ReleaseSuccessViewCancelByHandle';

/** The types of spot grid bots. */
export const GridType = [
  ExchangeOrderType.gridV3,
  ExchangeOrderType.grid,
  ExchangeOrderType.gridPro,
  ExchangeOrderType.gridClassic,
] as const;
