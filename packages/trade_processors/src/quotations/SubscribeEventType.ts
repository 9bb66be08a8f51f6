/** The channels of the quotation service. */
export const SubscribeEventType = {
  ticker: 'tickers.price',
  selectedTicker: 'selectedTicker',
  orderBook: 'order.book',
  trade: 'trades.history',
  currencyPrice: 'balance.tickers.price',
  markPrice: 'future.markprice',
  kline: 'kline',
} as const;
/**
 * The union of the channel strings above, so a plain literal such as 'tickers.price' is accepted
 * as well.
 */
export type SubscribeEventType = (typeof SubscribeEventType)[keyof typeof SubscribeEventType];
