/** Requests that were never sent, since a token for them was missing. */
export enum TradeHttpErrorCode {
  tokenUnAuthorized = -401,
  TradeUnAuthorized = -402,
  swapUnAuthorized = -403,
}
