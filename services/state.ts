import { type AccountState, seedAccountState } from './account/accountState';
import { type Prices, seedPrices } from './prices';
import { seedUsers } from './seed/users';

export type { User } from './account/accountState';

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

/** Everything the services remember. It lives in memory and starts from the same seed each time. */
export interface ServicesState extends AccountState {
  prices: Prices;
  keys: VaultKey[];
  tradingTokens: Map<string, TradingToken>;
  favourites: Map<string, FavouritePair[]>;
  /** Push registrations by device id. */
  devices: Map<string, { token: string; userId: string | undefined }>;
  adConfig: Record<string, unknown>;
}

/** A key that the services made themselves, with what its account holds. */
export const newVaultKey = (
  userId: string,
  exchange: string,
  balances: Readonly<Record<string, number>>,
  alias = '',
): VaultKey => ({
  id: `key-${userId}-${exchange}`,
  userId,
  exchange,
  alias,
  apiKey: `${userId}-${exchange}`,
  secret: `secret-of-${userId}-${exchange}`,
  balances: new Map(Object.entries(balances).map(([coin, free]) => [coin, { free, used: 0 }])),
});

export function seedState(): ServicesState {
  return {
    prices: seedPrices(),
    ...seedAccountState(),
    keys: seedUsers.flatMap(({ id: userId, keys }) =>
      keys.map(({ exchange, alias, balances }) => newVaultKey(userId, exchange, balances, alias)),
    ),
    tradingTokens: new Map(),
    favourites: new Map(),
    devices: new Map(),
    adConfig: { version: 1, active: {}, watchlist_top_bar: {} },
  };
}
