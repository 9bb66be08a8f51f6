/** The trade API library: enumerations, exchanges, bot orders, the trade API and its sockets. */

export type {
  AIGridStrategy,
  AIMarketPair,
  AIPair,
  AIPairDetail,
  IGStrategy,
} from './api/aiStrategies';
export type { BaseTradingApi } from './api/BaseTradingApi';
export type { GridProfitData } from './api/botPool';
export { coinNames } from './api/coinNames';
export {
  createExchangeApiAdapterWithKey,
  createFakeAPI,
  createTradeAPI,
  createTradeAPIWithKeyId,
  createWebFakeAPI,
  createWebTradeAPI,
  createWebTradeAPIWithApiKeyInfo,
} from './api/createTradeAPI';
export type { ExchangeSymbol, Pair, SymbolLimit, SymbolRange } from './api/exchangeSymbols';
export { toSymbol } from './api/exchangeSymbols';
export type * from './api/FullBalance';
export type { FeeRates } from './api/feeQueries';
export type { GridCheck, GridVerdict } from './api/gridChecks';
export type * from './api/leverageTable';
export type { CustomOrderQuery } from './api/manualOrders';
export type { GridBalanceNeed, IGBalanceNeed, OldGridCheck } from './api/oldGridChecks';
export type { AipLimits, GridTradeLimits } from './api/orderLimitQueries';
export type { OrderLimitError } from './api/orderLimits';
export type { PublicTrade } from './api/PublicTrade';
export type { Ticker } from './api/Ticker';
export { TradeAPI, TradeAPIImpl } from './api/TradeAPIImpl';
export {
  type MarketTickerRow,
  type PairOfMarket,
  queryTickerWithSymbolList,
  type TickerRow,
} from './api/tickerIndex';
export type { GridBalanceHistory, GridBalancePoint } from './bots/balanceHistory';
export type { LeverageConfig, ReleasableProfit } from './bots/botAssets';
export type {
  BotCancelParams,
  TransferReceipt,
  TransferRequest,
  TriggerPriceChange,
} from './bots/botOperations';
export type { BotListStatus, BotOrderPage, BotOrderQuery, BotTypeCount } from './bots/botPages';
export type { BotTypeBalance } from './bots/botTypeBalance';
export type * from './bots/CreateOrderRequest';
export type * from './bots/earnService';
export { getFcoinClassAdapter } from './bots/exchangeAdapters';
export type { CoinTransferInfo, SymbolStatusValue } from './bots/exchangeStatus';
export type { GridBasicInfo } from './bots/gridDetails';
export type { FundingRate, StrategyBalance, TodayInitAssets } from './bots/operatorAccount';
export type { GridPairedOrder, GridPairedOrderPage } from './bots/pairedOrders';
export type { SRRecord, SRSnapshot } from './bots/rebalanceRecords';
export type { SRRecordPage, SRRecordQuery } from './bots/smartRebalance';
export type { ManualOrderQuery } from './bots/spotOrderQueries';
export type { TodayAssetSummary, TodayBotAsset } from './bots/todayAssets';
export * from './enums/tradeEnums';
export * from './exchanges/capabilityQueries';
export * from './exchanges/capabilityUpdates';
export { ExchangeID } from './exchanges/ExchangeID';
export {
  MARKET_ORDER_SUPPORT_DESC,
  type MarketOrderSupportDesc,
} from './exchanges/marketOrderSupportDesc';
export { createFakeFutureAPI, createFutureAPI } from './futures/createFutureAPI';
export {
  type FundingRateRow,
  FutureAPIImp,
  type IsolateMarginChange,
} from './futures/FutureAPIImp';
export type { FutureOrderRequest } from './futures/FutureOrderRequest';
export type { FutureADLInfo, FutureIncome, FuturePosition, FutureTrade } from './futures/records';
export { getAnswer, hosts, postAnswer, type WholeAnswer } from './http/serviceCalls';
export { URLTool } from './http/URLTool';
export { convertOrderList, tryConvertOrder } from './orders/convertOrderList';
export type * from './orders/display';
export type * from './orders/ExchangeOrder';
export * from './orders/futureEnums';
export {
  type GridOrderType,
  getGridInnerOrder,
  type InnerOrder,
  innerOrderKeyByType,
  isGridOrderType,
} from './orders/innerOrder';
export { convertState2 } from './orders/orderState';
export { valueOrder } from './orders/profit/calcGridOrderProfit';
export { type CoinTicker, hasCoinPrices } from './orders/profit/smartRebalanceProfit';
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
export {
  closeText,
  connectWebSocket,
  getWebSocketObservable,
  jsonDeserializer,
  type OpenSocket,
  type SocketClose,
  type SocketObservers,
} from './sockets/connectWebSocket';
export { ExchangeWebSocket } from './sockets/ExchangeWebSocket';
export { DataType, type OrderBook, type OrderBookLevel } from './sockets/marketRecords';
export { CurrencyChainMap, getCurrencyChainSupportDW } from './wallet/CurrencyChainMap';
export type * from './wallet/WalletService';
export { walletHeaders, withWalletTokens } from './wallet/walletRequests';
