/** The device-wide events of the trading screens. */
export const EventEmitterKey = {
  /** A price was tapped in an order book; carries its text. */
  orderbook: 'order_book',
  /** Orders or a bot were created. */
  tradeOrderOperation: 'trade_order_operation_notification',
  futureOrderOperation: 'future_order_operation_notification',
} as const;
