/** The trade API library: enumerations, exchanges, bot orders, the trade API and its sockets. */

export type { ExchangeSymbol } from './api/exchangeSymbols';
export type { Ticker } from './api/Ticker';
export * from './enums/tradeEnums';
export { ExchangeID } from './exchanges/ExchangeID';
export * from './orders/futureEnums';
