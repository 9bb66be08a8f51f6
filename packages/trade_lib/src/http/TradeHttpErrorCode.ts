/** Error codes of requests that were never sent, because a token was missing. */
export enum TradeHttpErrorCode {
  tokenUnAuthorized = -401,
  TradeUnAuthorized = -402,
  swapUnAuthorized = -403,
}
