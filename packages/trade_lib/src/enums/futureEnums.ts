/**
 * Values that the futures service sends and accepts. They are case-sensitive, and the service
 * spells cross margin "crossed".
 */

type ValueOf<T> = T[keyof T];

export const FutureOrderType = {
  LIMIT: 'limit',
  MARKET: 'market',
  STOP: 'stop',
  STOP_MARKET: 'stop_market',
  TAKE_PROFIT: 'take_profit',
  TAKE_PROFIT_MARKET: 'take_profit_market',
} as const;
/**
 * The union of the values, not of the keys: it admits 'stop_market' but rejects 'STOP_MARKET'. The
 * type and the object share a name, so one import serves for both.
 */
export type FutureOrderType = ValueOf<typeof FutureOrderType>;

export const FutureMarginType = {
  CROSS: 'crossed',
  ISOLATED: 'isolated',
} as const;
/**
 * Admits 'crossed' and 'isolated'; the text 'cross' doesn't compile.
 */
export type FutureMarginType = ValueOf<typeof FutureMarginType>;

export const FutureTimeInForce = {
  GTC: 'GTC',
  IOC: 'IOC',
  FOK: 'FOK',
  GTX: 'GTX',
} as const;
export type FutureTimeInForce = ValueOf<typeof FutureTimeInForce>;

export const FutureMarginAction = {
  asc: 'asc',
  desc: 'desc',
} as const;
export type FutureMarginAction = ValueOf<typeof FutureMarginAction>;

export const FuturePositionSide = {
  long: 'long',
  short: 'short',
  both: 'both',
} as const;
export type FuturePositionSide = ValueOf<typeof FuturePositionSide>;

/**
 * Unlike the order types above, these values are written in capitals, so a text that was put into
 * lower case no longer matches.
 */
export const FutureWorkingType = {
  MARK_PRICE: 'MARK_PRICE',
  CONTRACT_PRICE: 'CONTRACT_PRICE',
} as const;
export type FutureWorkingType = ValueOf<typeof FutureWorkingType>;

export const FutureIncomeType = {
  TRANSFER: 'TRANSFER',
  WELCOME_BONUS: 'WELCOME_BONUS',
  REALIZED_PNL: 'REALIZED_PNL',
  FUNDING_FEE: 'FUNDING_FEE',
  COMMISSION: 'COMMISSION',
  INSURANCE_CLEAR: 'INSURANCE_CLEAR',
} as const;
export type FutureIncomeType = ValueOf<typeof FutureIncomeType>;

/**
 * Only `canceled`, `canceling` and `closed` have the same text in `ExchangeOrderStatus`. `open`
 * and `rejected` don't occur there, so a futures status has to be translated before it is compared
 * with that enum.
 */
export const FutureOrderStatus = {
  open: 'open',
  rejected: 'rejected',
  canceled: 'canceled',
  canceling: 'canceling',
  closed: 'closed',
} as const;
export type FutureOrderStatus = ValueOf<typeof FutureOrderStatus>;

export const FutureDirect = {
  next: 'next',
  prev: 'prev',
} as const;
export type FutureDirect = ValueOf<typeof FutureDirect>;
