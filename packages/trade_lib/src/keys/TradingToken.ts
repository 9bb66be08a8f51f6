/** Whose trading token is wanted. */
export interface TradingTokenRequest {
  market: string;
  apiKey: string;
  cloudKeyId: string;
}

/** The right to trade with one key for a while, and the secrets that sign its requests. */
export interface TradingToken {
  /** Empty when no token could be had, as the tokens are then. */
  apiSecret: Uint8Array | '';
  tradingToken: string;
  /** The key's id in the vault. */
  apiKeyId: string;
  /** The account token that the record was made or last served with. */
  awsToken: string;
  swapApiSecret: Uint8Array | '';
  swapToken?: string;
  /** Milliseconds since 1970; 0 without a token. */
  tokenExpire: number;
}
