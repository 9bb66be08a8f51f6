type ValueOf<T> = T[keyof T];

/**
 * Name of a `DeviceEventEmitter` event: screens that show the bot `{orderId, orderType}` should
 * fetch it again.
 */
export const refreshOrderInfoFromRouteSwitch = 'refreshOrderInfoFromRouteSwitch';

/** The commands that one screen sends to another when the user copies a bot. */
export const DocumentaryEventType = {
  createOrder: 'createOrder',
  closeOrder: 'closeOrder',
} as const;
export type DocumentaryEventType = ValueOf<typeof DocumentaryEventType>;

/** How many details a bot's card shows. */
export const OrderCardMode = {
  fullMode: 'fullMode',
  miniMode: 'miniMode',
  nanoMode: 'nanoMode',
} as const;
export type OrderCardMode = ValueOf<typeof OrderCardMode>;
