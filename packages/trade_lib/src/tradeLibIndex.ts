/** The trade API library: enumerations, exchanges, bot orders, the trade API and its sockets. */

export type { BaseTradingApi } from './api/BaseTradingApi';
export {
  createExchangeApiAdapterWithKey,
  createFakeAPI,
  createTradeAPI,
  createTradeAPIWithKeyId,
  createWebFakeAPI,
  createWebTradeAPI,
  createWebTradeAPIWithApiKeyInfo,
} from './api/createTradeAPI';
export type { ExchangeSymbol, SymbolLimit, SymbolRange } from './api/exchangeSymbols';
export { toSymbol } from './api/exchangeSymbols';
export type { OrderLimitError } from './api/orderLimits';
export type { Ticker } from './api/Ticker';
export { TradeAPI, TradeAPIImpl } from './api/TradeAPIImpl';
export type { LeverageConfig, ReleasableProfit } from './bots/botAssets';
export type {
  BotCancelParams,
  TransferReceipt,
  TransferRequest,
  TriggerPriceChange,
} from './bots/botOperations';
export type { BotListStatus, BotOrderPage, BotOrderQuery, BotTypeCount } from './bots/botPages';
export type * from './bots/CreateOrderRequest';
export type { TodayAssetSummary, TodayBotAsset } from './bots/todayAssets';
export * from './enums/tradeEnums';
export * from './exchanges/capabilityQueries';
export * from './exchanges/capabilityUpdates';
export { ExchangeID } from './exchanges/ExchangeID';
export {
  MARKET_ORDER_SUPPORT_DESC,
  type MarketOrderSupportDesc,
} from './exchanges/marketOrderSupportDesc';
export { URLTool } from './http/URLTool';
export { convertOrderList, tryConvertOrder } from './orders/convertOrderList';
export type * from './orders/display';
export type * from './orders/ExchangeOrder';
export * from './orders/futureEnums';
export { getGridInnerOrder, type InnerOrder, innerOrderKeyByType } from './orders/innerOrder';
export { convertState2 } from './orders/orderState';
export { valueOrder } from './orders/profit/calcGridOrderProfit';
export type { CoinTicker } from './orders/profit/smartRebalanceProfit';
export type * from './orders/records/ArbitrageOrder';
export type * from './orders/records/customOrders';
export type * from './orders/records/InnerOrderInfo';
export type * from './orders/records/investPlans';
export type * from './orders/records/PairedGridOrder';
export type * from './orders/records/SmartRebalanceOrder';
export type * from './orders/records/SmartTradeOrder';
export type * from './orders/records/stopOrders';
export { default as TradeUtils, TransferToSymbol } from './orders/TradeUtils';
export type { TransferRecord } from './orders/wire/botRecord';
export { AccountWebSocket } from './sockets/AccountWebSocket';
export { getWebSocketObservable } from './sockets/connectWebSocket';
export { ExchangeWebSocket } from './sockets/ExchangeWebSocket';
export { DataType } from './sockets/marketRecords';
