import { isRecordWith, isText } from '@kestrelvane/trade_lib';
import type { KlinePush } from './KlineWebSocket';
import type { MarkPricePush } from './MarkPriceWebSocket';
import type { OrderBookPush } from './OrderBookWebSocket';
import type { SubscribeEventType } from './SubscribeEventType';
import type { TradePush } from './TradesWebSocket';
import type { TickerPush } from './tickerPushes';

type Frame<Channel extends SubscribeEventType, Item> = { channel: Channel; data: Item[] };

export type QuotationFrame =
  | Frame<typeof SubscribeEventType.ticker, TickerPush>
  | Frame<typeof SubscribeEventType.orderBook, OrderBookPush>
  | Frame<typeof SubscribeEventType.trade, TradePush>
  | Frame<typeof SubscribeEventType.markPrice, MarkPricePush>
  | Frame<typeof SubscribeEventType.kline, KlinePush>
  | Frame<typeof SubscribeEventType.currencyPrice, unknown>;

/**
 * Whether a message is a frame with a list of items. Each channel checks for itself whether it can
 * read the items.
 */
export const isQuotationFrame = isRecordWith<QuotationFrame>({
  channel: isText,
  data: Array.isArray,
});
