export { jsonDeserializer } from '@kestrelvane/trade_lib';
export type { QuotationConfig } from './BaseWebSocket';
export { CurrencyPriceWebSocket } from './CurrencyPriceWebSocket';
export {
  CMFundingRatePublish$,
  type FundingFeeRateHistory,
  FundingRatePublish$,
} from './fundingRates';
export { type KlinePush, KlineWebSocket } from './KlineWebSocket';
export type { MarkPrice } from './MarkPriceWebSocket';
export { type DepthData, type DepthLevel, OrderBookWebSocket } from './OrderBookWebSocket';
export { QuotationSocketMgr } from './QuotationSocketMgr';
export { SubscribeEventType } from './SubscribeEventType';
export type { SubscribePair } from './subscriptions';
export type { QuotationTickers } from './TickerCacheData';
export { TickerWebsocket } from './TickerWebsocket';
export { type MarketTrade, TradesWebSocket } from './TradesWebSocket';
