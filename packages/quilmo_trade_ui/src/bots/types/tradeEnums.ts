import { FutureOrderType, SmartRebalanceSubType } from '@kestrelvane/trade_lib';
import type { ImageSourcePropType } from 'react-native';
import signalDoubleCoin from '../../resource/images/signal_double_coin.png';
import signalMultiCoin from '../../resource/images/signal_mutil_coin.png';
import smartTradingSell from '../../resource/images/smart_trading_sell.png';
import { BOT_FACTS } from './botFacts';

type ValueOf<T> = T[keyof T];

export const OrderListStatus = { running: 0, history: 1 } as const;
export type OrderListStatus = ValueOf<typeof OrderListStatus>;

/** Which pairs a list of orders shows. */
export const OrderPairType = { all: 0, current: 1, other: 2 } as const;
export type OrderPairType = ValueOf<typeof OrderPairType>;

/** The number of manual orders on a page. A page with fewer orders is the last one. */
export const PAGESIZE = 20;

export const GridProDetailRouterName = {
  placed: 'placed',
  transaction: 'transaction',
  parameter: 'parameter',
} as const;
export type GridProDetailRouterName = ValueOf<typeof GridProDetailRouterName>;

/** Which pairs the manual order history shows. */
export const HistoryOrderType = {
  all: 'all',
  current: 'current',
  appointed: 'appointed',
} as const;
export type HistoryOrderType = ValueOf<typeof HistoryOrderType>;

const iconsOfBots = Object.fromEntries(
  Object.entries(BOT_FACTS).map(([type, { icon }]) => [type, icon]),
);

/** The picture of a bot, by its order type or, for rebalancing bots, by its sub type. */
export const botTypesIcon: Readonly<Partial<Record<string, ImageSourcePropType>>> = {
  ...iconsOfBots,
  [SmartRebalanceSubType.double_coins]: signalDoubleCoin,
  [SmartRebalanceSubType.multi_coins]: signalMultiCoin,
  [FutureOrderType.LIMIT]: smartTradingSell,
  [FutureOrderType.MARKET]: smartTradingSell,
  [FutureOrderType.STOP]: smartTradingSell,
  [FutureOrderType.STOP_MARKET]: smartTradingSell,
  [FutureOrderType.TAKE_PROFIT]: smartTradingSell,
  [FutureOrderType.TAKE_PROFIT_MARKET]: smartTradingSell,
};

/** How soon a futures position would be force-reduced (auto-deleveraged). */
export const AdlQuantileType = {
  low: 'low',
  middle: 'middle',
  high: 'high',
  extraHigh: 'extraHigh',
} as const;
export type AdlQuantileType = ValueOf<typeof AdlQuantileType>;

export const FSAOrderAction = {
  adjustDifferential: 'adjustDifferential',
  addPosition: 'addPosition',
  reducePosition: 'reducePosition',
  profitRelease: 'profitRelease',
  adjustMargin: 'adjustMargin',
  closeOrder: 'closeOrder',
} as const;
export type FSAOrderAction = ValueOf<typeof FSAOrderAction>;

export const SROrderAction = { modifyName: 'modifyName', changeCoins: 'ChangeCoins' } as const;
export type SROrderAction = ValueOf<typeof SROrderAction>;

/** A grid's profit can be released when it is above this amount. */
export const MIN_PROFIT_WITHDRAWN_VALUE = 0.00000001;
/** An arbitrage bot's profit can be released when it is at least this amount. */
export const FSA_MIN_PROFIT_WITHDRAWN_VALUE = 0.00000001;

/** Matches a signed decimal, or the beginning of one while the user types. */
export const regPos = /^[+-]?\d*\.?\d*$/;

/** What the list of coin indices is sorted by. */
export const SRMIndexFilterType = {
  trending: 'trending',
  profit: 'profit',
  publishedTime: 'publishedTime',
} as const;
export type SRMIndexFilterType = ValueOf<typeof SRMIndexFilterType>;
