import { type AccountState, seedAccountState } from './account/accountState';
import type { Bot } from './bots/bot';
import { seedBots } from './bots/seed';
import { REFUSED_API_KEY } from './exchangeRules';
import type { Report, Screenshot } from './feedback';
import type { FuturesAccount } from './futures/account';
import { type Prices, seedPrices } from './prices';
import type { Purse } from './purse';
import { DEMO_USER, seedAlarms, seedFavourites } from './seed/favourites';
import { seedOrders } from './seed/orders';
import { seedPromotions } from './seed/promotions';
import { seedUsers } from './seed/users';
import type { SpotOrder } from './spot/orders';
import type { TickerStorm } from './tickerStorm';
import type { Movement } from './wallet/withdrawals';

export type { User } from './account/accountState';

/** An exchange key in the operator's vault. */
export interface VaultKey {
  readonly id: string;
  readonly userId: string;
  readonly exchange: string;
  readonly apiKey: string;
  readonly secret: string;
  /** The third text of some exchanges. */
  readonly extra?: string;
  alias: string;
  readonly balances: Purse;
}

/** Lets the trading services act on one key for a short time. */
export interface TradingToken {
  readonly keyId: string;
  readonly account: 'spot' | 'swap' | 'both';
  /** The account token that it was fetched with: it ends with that sign-in. */
  readonly accountToken: string;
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

/** What the push service watches for a user. */
export interface Notification {
  readonly userId: string;
  readonly text: string;
  /** What the app gets when the user taps it. */
  readonly data: Readonly<Record<string, string>>;
}

export interface PriceAlarm extends FavouritePair {
  readonly id: number;
  readonly userId: string;
  readonly price: number;
  /** 1: the price has to rise to the target. */
  readonly direction: 0 | 1;
  status: 'pending' | 'sent';
  /** Seconds since 1970. */
  readonly create_time: number;
}

/** Everything the services remember. It lives in memory and starts from the same seed each time. */
export interface ServicesState extends AccountState {
  prices: Prices;
  /** Set by a test: tickers at a rate of its own, in place of one a second. */
  tickerStorm: TickerStorm | undefined;
  keys: VaultKey[];
  tradingTokens: Map<string, TradingToken>;
  favourites: Map<string, FavouritePair[]>;
  /** Push registrations by device id. */
  devices: Map<string, { token: string; userId: string | undefined }>;
  alarms: PriceAlarm[];
  /** Sent to the phones of their users, the newest last. */
  notifications: Notification[];
  /** What the former push service still holds, for every device. */
  legacyAlarms: unknown[];
  adConfig: Record<string, unknown>;

  /** Milliseconds by which tests have pushed the clock of bots and orders forward. */
  skipped: number;
  /** Numbers bots, orders and transfers. */
  lastId: number;
  bots: Bot[];
  /** Records that a test put in front of a user's bots, whatever they hold. */
  strayBots: { userId: string; record: Record<string, unknown> }[];
  spotOrders: SpotOrder[];
  /** By key id. */
  futures: Map<string, FuturesAccount>;
  /** Deposits and withdrawals. */
  movements: Movement[];
  /** Pairs under maintenance, as "BASE/QUOTE": 1 warns, 2 forbids all trading. */
  pairStates: Map<string, 1 | 2>;
  /** Users who joined the fund for arbitrage bots. */
  insured: Set<string>;
  /** By the key that the feedback service gave them. */
  screenshots: Map<string, Screenshot>;
  reports: Report[];
}

/** A key that the services made themselves, with what its account holds. */
export const newVaultKey = (
  userId: string,
  exchange: string,
  balances: Readonly<Record<string, number>>,
  alias = '',
  apiKey = `${userId}-${exchange}`,
): VaultKey => ({
  id: `key-${userId}-${exchange}`,
  userId,
  exchange,
  alias,
  apiKey,
  secret: `secret-of-${userId}-${exchange}`,
  balances: new Map(Object.entries(balances).map(([coin, free]) => [coin, { free, used: 0 }])),
});

export function seedState(): ServicesState {
  const state: ServicesState = {
    prices: seedPrices(),
    tickerStorm: undefined,
    ...seedAccountState(),
    keys: seedUsers.flatMap(({ id: userId, keys }) =>
      keys.map(({ exchange, alias, balances, expired }) =>
        newVaultKey(userId, exchange, balances, alias, expired && REFUSED_API_KEY),
      ),
    ),
    tradingTokens: new Map(),
    favourites: new Map([[DEMO_USER, seedFavourites]]),
    devices: new Map(),
    alarms: [],
    notifications: [],
    legacyAlarms: [],
    adConfig: seedPromotions,
    skipped: 0,
    lastId: 7_300_000,
    bots: [],
    strayBots: [],
    spotOrders: [],
    futures: new Map(),
    movements: [],
    pairStates: new Map([
      ['ZEC/USDT', 1],
      ['DASH/USDT', 2],
    ]),
    insured: new Set(),
    screenshots: new Map(),
    reports: [],
  };
  seedAlarms(state);
  seedOrders(state);
  seedBots(state);
  return state;
}
