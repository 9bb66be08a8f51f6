/** Whether the page of manual orders shows the open orders of the current pair or of all pairs. */
export const placedManualOrderPairType = { current: 'current', all: 'all' } as const;
export type PairScope = keyof typeof placedManualOrderPairType;

// No screen uses the following constants from here.

export {
  BotTabType,
  defaultBotTradeOrders,
  OrderListStatus,
  OrderPairType,
  PAGESIZE,
  TradePageSetting,
} from '@kestrelvane/quilmo_trade_ui';

export const TradeType = { bot: 'bot', manual: 'manual' } as const;

export const manualOrderPairType = { all: 0, current: 1, 0: 'all', 1: 'current' } as const;

export const RUNNING_COLOR = '#249688';
export const HISTORY_COLOR = '#474747';
