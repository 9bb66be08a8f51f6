import { randomBytes } from 'node:crypto';
import { type Prices, seedPrices } from './prices';
import { seedUsers } from './seed/users';

export interface User {
  readonly id: string;
  readonly account: string;
  readonly password: string;
  nickname: string;
}

export interface AccountToken {
  readonly userId: string;
  readonly use: 'access' | 'refresh';
  /** Seconds since 1970. */
  expireAt: number;
}

/** An exchange key in the operator's vault. */
export interface VaultKey {
  readonly id: string;
  readonly userId: string;
  readonly exchange: string;
  readonly apiKey: string;
  readonly secret: string;
  alias: string;
  readonly balances: Map<string, { free: number; used: number }>;
}

/** Lets the trading services act on one key for a short time. */
export interface TradingToken {
  readonly keyId: string;
  readonly account: 'spot' | 'swap' | 'both';
  /** Signs the calls that are made with this token. */
  readonly secret: string;
  /** Milliseconds since 1970. */
  expireAt: number;
}

export interface FavouritePair {
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
}

export interface SentCode {
  readonly account: string;
  readonly kind: 'email' | 'sms' | 'voice';
  readonly code: string;
}

/** Everything the services remember. It lives in memory and starts from the same seed each time. */
export interface ServicesState {
  prices: Prices;
  users: User[];
  accountTokens: Map<string, AccountToken>;
  keys: VaultKey[];
  tradingTokens: Map<string, TradingToken>;
  favourites: Map<string, FavouritePair[]>;
  /** Push registrations by device id. */
  devices: Map<string, { token: string; userId: string | undefined }>;
  sentCodes: SentCode[];
  adConfig: Record<string, unknown>;
}

export function seedState(): ServicesState {
  return {
    prices: seedPrices(),
    users: seedUsers.map(({ id, account, password, nickname }) => ({
      id,
      account,
      password,
      nickname,
    })),
    accountTokens: new Map(),
    keys: seedUsers.flatMap(({ id: userId, keys }) =>
      keys.map(({ exchange, alias, balances }) => ({
        id: `key-${userId}-${exchange}`,
        userId,
        exchange,
        alias,
        apiKey: `${userId}-${exchange}`,
        secret: `secret-of-${userId}-${exchange}`,
        balances: new Map(
          Object.entries(balances).map(([coin, free]) => [coin, { free, used: 0 }]),
        ),
      })),
    ),
    tradingTokens: new Map(),
    favourites: new Map(),
    devices: new Map(),
    sentCodes: [],
    adConfig: { version: 1, active: {}, watchlist_top_bar: {} },
  };
}

const LIFETIME = { access: 3600, refresh: 30 * 86400 } as const;

/** `expireAt` is in seconds, as the account service tells it. */
export function issueAccountToken(
  state: ServicesState,
  userId: string,
  use: AccountToken['use'],
): { token: string; expireAt: number } {
  const token = randomBytes(24).toString('hex');
  const expireAt = Math.floor(Date.now() / 1000) + LIFETIME[use];
  state.accountTokens.set(token, { userId, use, expireAt });
  return { token, expireAt };
}

export const signedInUser = (state: ServicesState, accessToken: string): User | undefined => {
  const token = state.accountTokens.get(accessToken);
  if (token?.use !== 'access' || token.expireAt * 1000 <= Date.now()) return undefined;
  return state.users.find(({ id }) => id === token.userId);
};
