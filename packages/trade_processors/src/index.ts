/** Bot parameter processors, live quotations and the country list. */

export type { CountryInfo } from './countries/countries';
export { getCountryList, PlatFormForCountyType } from './countries/getCountryList';
export type { CreateOrderError, CreateOrderErrorData } from './errors/CreateOrderError';
export { readCreateOrderError } from './errors/CreateOrderError';
export { NumberTradeUtils } from './errors/NumberTradeUtils';
export { ParseErrorUtils } from './errors/ParseErrorUtils';
export { TradeErrorConstants } from './errors/TradeErrorConstants';
export { type ClassicGridInputs, GridClassicProcessor } from './grids/GridClassicProcessor';
export { GridTradingUtils } from './grids/GridTradingUtils';
export { GridUtils } from './grids/GridUtils';
export { GridCheckOpenPositionPriceLimit } from './grids/startPrice';
export { TextAndSliderSyncTool } from './grids/TextAndSliderSyncTool';
export { TradeLibWrapper } from './grids/TradeLibWrapper';
export type { EditSource, InvestState, UserParams } from './grids/UserParams';
export * from './quotations/quotationIndex';
export {
  type RestoreCheckResult,
  RetryOrderUtils,
  type TradeBalanceSource,
} from './restore/RetryOrderUtils';
export { SimpleTrading } from './spot/SimpleTrading';
export { TWAP_TRADE_TIME_INTERVAL } from './timed/tradeInterval';
