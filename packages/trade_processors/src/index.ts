/** Bot parameter processors, live quotations and the country list. */

export type { CountryInfo } from './countries/countries';
export { getCountryList, PlatFormForCountyType } from './countries/getCountryList';
export { type ClassicGridInputs, GridClassicProcessor } from './grids/GridClassicProcessor';
export type { EditSource, InvestState, UserParams } from './grids/UserParams';
export {
  type RestoreCheckResult,
  RetryOrderUtils,
  type TradeBalanceSource,
} from './restore/RetryOrderUtils';
