import { ExchangeOrderType } from '@kestrelvane/trade_lib';

type ValueOf<T> = T[keyof T];

/** A device-wide event: whoever shows this one bot (`{orderId, orderType}`) should fetch it again. */
export const refreshOrderInfoFromRouteSwitch = 'refreshOrderInfoFromRouteSwitch';

/** A device-wide event: the user has closed the note of a released profit. */
export const ReleaseSuccessViewCancelByHandle = 'ReleaseSuccessViewCancelByHandle';

/** What one screen tells another to do with a bot that is copied. */
export const DocumentaryEventType = {
  createOrder: 'createOrder',
  closeOrder: 'closeOrder',
} as const;
export type DocumentaryEventType = ValueOf<typeof DocumentaryEventType>;

/** How much a bot's card shows. */
export const OrderCardMode = {
  fullMode: 'fullMode',
  miniMode: 'miniMode',
  nanoMode: 'nanoMode',
} as const;
export type OrderCardMode = ValueOf<typeof OrderCardMode>;

/** The spot grid bots. */
export const GridType = [
  ExchangeOrderType.gridV3,
  ExchangeOrderType.grid,
  ExchangeOrderType.gridPro,
  ExchangeOrderType.gridClassic,
] as const;
