export const KVAccountTokenUsage = {
  access: 'access',
  refresh: 'refresh',
} as const;
export type KVAccountTokenUsage = (typeof KVAccountTokenUsage)[keyof typeof KVAccountTokenUsage];

export interface AccountToken {
  use: KVAccountTokenUsage;
  token: string;
  /** When the token expires, in whole seconds since 1970. */
  expireAt: number;
}

export interface ServiceToken {
  token?: string;
  expire_at?: number;
}

export const toAccountToken = (
  use: KVAccountTokenUsage,
  { token, expire_at }: ServiceToken,
): AccountToken => ({ use, token: token || '', expireAt: expire_at || 0 });

/** Both tokens of a sign-in. */
export interface TokenPair {
  access: AccountToken;
  refresh: AccountToken;
}

export interface KVAccountTokenStorage {
  setToken(use: KVAccountTokenUsage, token: AccountToken | null): void;
  getToken(use: KVAccountTokenUsage): AccountToken | null;
  /**
   * Fetches the tokens with which another window has replaced this refresh token, for the same
   * user. `undefined` if there are none.
   */
  fetchRenewal?(refresh: AccountToken): Promise<TokenPair | undefined>;
}
