export interface TradingTokenRequest {
  market: string;
  apiKey: string;
  cloudKeyId: string;
}

/**
 * Tokens that allow trading with a key for a limited time, and the secrets that sign its requests.
 */
export interface TradingToken {
  /** The secret that signs requests; empty, like the tokens, when the vault gave no token. */
  apiSecret: Uint8Array | '';
  tradingToken: string;
  apiKeyId: string;
  /** The user's account token when this record was created or last used. */
  awsToken: string;
  swapApiSecret: Uint8Array | '';
  swapToken?: string;
  /** The time when the tokens expire, in milliseconds since 1970; 0 without a token. */
  tokenExpire: number;
}
