/** The trade API library: enumerations, exchanges, bot orders, the trade API and its sockets. */

export type { ExchangeSymbol } from './api/exchangeSymbols';
export type { Ticker } from './api/Ticker';
export * from './enums/tradeEnums';
export * from './exchanges/capabilityQueries';
export * from './exchanges/capabilityUpdates';
export { ExchangeID } from './exchanges/ExchangeID';
export {
  MARKET_ORDER_SUPPORT_DESC,
  type MarketOrderSupportDesc,
} from './exchanges/marketOrderSupportDesc';
export { URLTool } from './http/URLTool';
export * from './orders/futureEnums';
