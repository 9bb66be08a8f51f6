export const EventEmitterKey = {
  /** The user has tapped a price in an order book. The event carries the price as text. */
  orderbook: 'order_book',
  /** A bot or orders were created. */
  tradeOrderOperation: 'trade_order_operation_notification',
  futureOrderOperation: 'future_order_operation_notification',
} as const;
