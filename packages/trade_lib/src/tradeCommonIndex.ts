/** The common library: requests, errors, host services, storage, numbers. */

export { State } from './enums/State';
export { ErrorGenerate, type TradeError } from './errors/ErrorGenerate';
export { expect } from './errors/expect';
export { isAnswerLost, isRefusal } from './errors/refusal';
export { type RetryOptions, requestWithRetry } from './errors/requestWithRetry';
export { ObservableUtils } from './http/ObservableUtils';
export type { ResponseEnvelope } from './http/responseEnvelope';
export { TradeHttpErrorCode } from './http/TradeHttpErrorCode';
export type { ApiKeyInfo } from './keys/ApiKeyInfo';
export { BaseTokenManager } from './keys/BaseTokenManager';
export { decryptApiSecret } from './keys/decryptApiSecret';
export { encryptAESKey, encryptWithRSAKey } from './keys/encryptWithRSAKey';
export { hmac } from './keys/hmac';
export { capitalize, unCamelCase } from './keys/identifierText';
export { acquireKeyResolver, KeyResolver, type KeyUploadResult } from './keys/KeyResolver';
export { loadKeyResolver } from './keys/loadKeyResolver';
export { random32String } from './keys/random32String';
export { type SignedMethod, Signer, type SigningKey } from './keys/Signer';
export type { TradingToken, TradingTokenRequest } from './keys/TradingToken';
export type { CloudApiKeyInfo } from './keys/vaultRequests';
export { calcProfitPerGrid, calcProfitPerGridOnGeometric } from './numbers/gridProfit';
export { isNonZeroNumber } from './numbers/isNonZeroNumber';
export { NumberCommonUtils } from './numbers/NumberCommonUtils';
export { powerModulo } from './numbers/powerModulo';
export {
  DecimalExpNeg,
  type DecimalInput,
  type DecimalRounding,
  SafeDecimal,
} from './numbers/SafeDecimal';
export { getTradeDependencyInstance } from './registry/DataRetriver';
export { ApiKeyFutureType, AppState, LogLevel, PRODUCT_TYPE } from './registry/hostEnums';
export { isQuilmo } from './registry/isQuilmo';
export type {
  CommonParam,
  RunTimeHost,
  StorageAdapter,
  TradeDependency,
} from './registry/TradeDependency';
export { getTickerProvider, TickerProvider } from './sockets/TickerProvider';
export {
  type DataCacheOptions,
  EXPIRED_TYPE,
  getDataWithCache,
  getDataWithCacheRace,
} from './storage/dataCache';
export { getLocalStorage } from './storage/LocalStorage';
