/** The trade API library: enumerations, exchanges, bot orders, the trade API and its sockets. */

export type { FSARiskPlanStatus } from './account/accountQueries';
export type * from './account/earnService';
export type { FeeRates } from './account/feeQueries';
export type { FundingRate, StrategyBalance, TodayInitAssets } from './account/operatorAccount';
export type { TodayAssetSummary, TodayBotAsset } from './account/todayAssets';
export type { BaseTradingApi } from './adapters/BaseTradingApi';
export {
  createExchangeApiAdapterWithKey,
  createFakeAPI,
  createTradeAPI,
  createTradeAPIWithKeyId,
  createWebFakeAPI,
  createWebTradeAPI,
  createWebTradeAPIWithApiKeyInfo,
} from './adapters/createTradeAPI';
export { getFcoinClassAdapter } from './adapters/exchangeAdapters';
export { FCoinExchangeAPIAdapterImpl } from './adapters/localAdapters';
export { TradeAPI, TradeAPIImpl } from './adapters/TradeAPIImpl';
export type * from './balances/FullBalance';
export { coinRows } from './balances/wirePrices';
export type {
  AIGridStrategy,
  AIMarketPair,
  AIPair,
  AIPairDetail,
  IGStrategy,
} from './bots/aiStrategies';
export type { LeverageConfig, ReleasableProfit } from './bots/botAssets';
export type { GridBalanceHistory, GridBalancePoint } from './bots/botBalanceHistory';
export type {
  BotCancelParams,
  TransferReceipt,
  TransferRequest,
  TriggerPriceChange,
} from './bots/botOperations';
export type { BotListStatus, BotOrderPage, BotOrderQuery, BotTypeCount } from './bots/botPages';
export type { GridProfitData } from './bots/botPool';
export type { BotTypeBalance } from './bots/botTypeBalance';
export type { GridCheck, GridCheckResult } from './bots/gridChecks';
export type { GridBasicInfo } from './bots/gridDetails';
export type * from './bots/leverageTable';
export type { GridBalanceNeed, IGBalanceNeed, OldGridCheck } from './bots/oldGridChecks';
export type { AipLimits, GridTradeLimits } from './bots/orderLimitQueries';
export type { GridPairedOrder, GridPairedOrderPage } from './bots/pairedOrders';
export type { SRRecord, SRSnapshot } from './bots/rebalanceRecords';
export type { SRRecordPage, SRRecordQuery } from './bots/smartRebalance';
export * from './enums/futureEnums';
export * from './enums/tradeEnums';
export { CoinBig } from './exchangeClients/older/CoinBig';
export { CoinEx } from './exchangeClients/older/CoinEx';
export { CoinPark } from './exchangeClients/older/CoinPark';
export { FCoin } from './exchangeClients/older/FCoin';
export { OCX } from './exchangeClients/older/OCX';
export { TopOne } from './exchangeClients/older/TopOne';
export type * from './exchangeClients/older/TradeDataProvider';
export { ExchangeFactory } from './exchangeClients/rest/ExchangeFactory';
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
export { ExchangeWebSocket } from './market/ExchangeWebSocket';
export type { CoinTransferInfo, SymbolStatusValue } from './market/exchangeStatus';
export { DataType, type OrderBook, type OrderBookLevel } from './market/marketRecords';
export type { OrderLimitError } from './market/orderLimits';
export {
  type MarketTickerRow,
  type PairOfMarket,
  queryTickerWithSymbolList,
  type TickerRow,
} from './market/tickerIndex';
export { getMarketTradeApiKeyCount, getTradeDataProvider } from './mining/dataProviders';
export { TradeMineEngine } from './mining/TradeMineEngine';
export type * from './orders/CreateOrderRequest';
export { convertOrderList, tryConvertOrder } from './orders/convertOrderList';
export type * from './orders/ExchangeOrder';
export {
  type GridOrderType,
  getGridInnerOrder,
  type InnerOrder,
  innerOrderKeyByType,
  isGridOrderType,
} from './orders/innerOrder';
export { convertState2 } from './orders/orderState';
export { type CoinTicker, hasCoinPrices } from './orders/profit/smartRebalanceProfit';
export { trailingStopInvestment } from './orders/profit/stopOrderProfit';
export { valueOrder } from './orders/profit/valueOrder';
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
export { coinNameLookup } from './pairs/coinNameLookup';
export type * from './pairs/display';
export { parseBaseDisplay } from './pairs/display';
export type { ExchangeSymbol, Pair, SymbolLimit, SymbolRange } from './pairs/exchangeSymbols';
export { toSymbol } from './pairs/exchangeSymbols';
export type { PublicTrade } from './pairs/PublicTrade';
export { sortByBase } from './pairs/sortByBase';
export type { Ticker } from './pairs/Ticker';
export { liveTicker, tickerAge } from './pairs/tickerAge';
export { ExchangeName } from './portfolio/ExchangeName';
export {
  FetchExchangeInfo,
  FetchOrderParams,
  FetchParams,
  FetchTransferParams,
  TimeRange,
} from './portfolio/Fetcher';
export { FetcherFactory } from './portfolio/FetcherFactory';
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
export type { ClosedOrderPage, CustomOrderQuery } from './spot/manualOrders';
export type { ManualOrderQuery } from './spot/spotOrderQueries';
export { CurrencyChainMap, getCurrencyChainSupportDW } from './wallet/CurrencyChainMap';
export type * from './wallet/WalletService';
export { walletHeaders, withWalletTokens } from './wallet/walletRequests';
