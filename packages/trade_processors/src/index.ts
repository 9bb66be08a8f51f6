/** Bot parameter processors, live quotations and the country list. */

export type { CountryInfo } from './countries/countries';
export { getCountryList, PlatFormForCountyType } from './countries/getCountryList';
export type { CreateOrderError, CreateOrderErrorData } from './errors/CreateOrderError';
export { readCreateOrderError } from './errors/CreateOrderError';
export { ParseErrorUtils } from './errors/ParseErrorUtils';
export { type ClassicGridInputs, GridClassicProcessor } from './grids/GridClassicProcessor';
export type { EditSource, InvestState, UserParams } from './grids/UserParams';
export * from './quotations/quotationIndex';
export {
  type RestoreCheckResult,
  RetryOrderUtils,
  type TradeBalanceSource,
} from './restore/RetryOrderUtils';
