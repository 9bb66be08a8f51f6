/** The common library: requests, errors, host services, storage, numbers. */
export { expect } from './errors/expect';
export type { ApiKeyInfo } from './keys/ApiKeyInfo';
export type { TradingToken, TradingTokenRequest } from './keys/TradingToken';
export type { DecimalInput, DecimalRounding } from './numbers/SafeDecimal';
export { DecimalExpNeg, SafeDecimal } from './numbers/SafeDecimal';
export { getTradeDependencyInstance } from './registry/DataRetriver';
export { ApiKeyFutureType, AppState, LogLevel, PRODUCT_TYPE } from './registry/hostEnums';
export type {
  CommonParam,
  RunTimeHost,
  StorageAdapter,
  TradeDependency,
} from './registry/TradeDependency';
