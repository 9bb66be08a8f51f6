/** The common library: requests, errors, host services, storage, numbers. */

export { checkedBy } from './checks/checkedBy';
export * from './checks/fromOutside';
export { ApiKeyFutureType, AppState, LogLevel, PRODUCT_TYPE } from './enums/hostEnums';
export { State } from './enums/State';
export { ErrorGenerate, type TradeError } from './errors/ErrorGenerate';
export { expect } from './errors/expect';
export { networkError } from './errors/networkError';
export { readableText } from './errors/readableText';
export { isAnswerLost, isRefusal, markLostAnswer } from './errors/refusal';
export { withAccountToken } from './http/accountToken';
export { ObservableUtils } from './http/ObservableUtils';
export { type RetryOptions, requestWithRetry } from './http/requestWithRetry';
export type { ResponseEnvelope } from './http/responseEnvelope';
export { TradeHttpErrorCode } from './http/TradeHttpErrorCode';
export {
  deleteAsUser,
  getAsUser,
  getV2AsUser,
  postAsUser,
  postV2AsUser,
} from './http/userRequests';
export type { ApiKeyInfo } from './keys/ApiKeyInfo';
export { decryptApiSecret } from './keys/decryptApiSecret';
export { encryptAESKey, encryptWithRSAKey } from './keys/encryptWithRSAKey';
export { hmac } from './keys/hmac';
export { capitalize, unCamelCase } from './keys/identifierText';
export { random32String } from './keys/random32String';
export type { TradingToken, TradingTokenRequest } from './keys/TradingToken';
export { getTickerProvider, TickerProvider } from './market/TickerProvider';
export { isNonZeroNumber } from './numbers/isNonZeroNumber';
export { NumberCommonUtils } from './numbers/NumberCommonUtils';
export { powerModulo } from './numbers/powerModulo';
export { decimalText, formatPercent, fractionOf, unsignedPercent } from './numbers/priceText';
export { calcProfitPerGrid, calcProfitPerGridOnGeometric } from './numbers/profitPerStep';
export {
  DecimalExpNeg,
  type DecimalInput,
  type DecimalRounding,
  SafeDecimal,
} from './numbers/SafeDecimal';
export { getTradeDependencyInstance } from './registry/DataRetriver';
export { isQuilmoProduct as isQuilmo } from './registry/isQuilmoProduct';
export type {
  CommonParam,
  RunTimeHost,
  StorageAdapter,
  TradeDependency,
} from './registry/TradeDependency';
export { BaseTokenManager } from './signing/BaseTokenManager';
export { acquireKeyResolver, KeyResolver, type KeyUploadResult } from './signing/KeyResolver';
export { loadKeyResolver } from './signing/loadKeyResolver';
export { type SignedMethod, Signer, type SigningKey } from './signing/Signer';
export type { CloudApiKeyInfo } from './signing/vaultRequests';
export {
  type DataCacheOptions,
  EXPIRED_TYPE,
  getDataWithCache,
  getDataWithCacheRace,
} from './storage/dataCache';
export { getLocalStorage } from './storage/LocalStorage';
