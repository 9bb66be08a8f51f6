/** The `DeviceEventEmitter` events of the trading screens. */
export const EventEmitterKey = {
  /** A price in an order book was tapped. The event carries the price as text. */
  orderbook: 'order_book',
  /** A bot or orders were created. */
  tradeOrderOperation: 'trade_order_operation_notification',
  futureOrderOperation: 'future_order_operation_notification',
} as const;
