import type { AccountState } from './account/accountState';
import type { Bot } from './bots/bot';
import { type Balances, balancesWith } from './coinBalances';
import type { FuturesAccount } from './futures/account';
import type { Prices } from './prices';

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
  readonly balances: Balances;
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

/** On its way to the phones of its user. */
export interface Notification {
  readonly userId: string;
  readonly text: string;
  /** What the app gets when the user taps it. */
  readonly data: Readonly<Record<string, string>>;
}

/** A price that the push service watches for. */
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

export interface SpotOrder {
  readonly id: string;
  readonly userId: string;
  readonly keyId: string;
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  readonly type: 'limit' | 'market';
  readonly side: 'buy' | 'sell';
  readonly price: number;
  readonly amount: number;
  readonly createdAt: number;
  status: 'open' | 'closed' | 'canceled';
  filled: number;
  /** The filled value, in the quote coin. */
  cost: number;
  /** In the coin that is received: base for a buy, quote for a sell. */
  fee: number;
  tradedAt: number | undefined;
}

/** A deposit or a withdrawal. */
export interface Movement {
  readonly id: string;
  readonly keyId: string;
  readonly type: 'deposit' | 'withdraw';
  /** The coin's id on its chain. */
  readonly currency: string;
  readonly amount: number;
  readonly address: string;
  readonly tag: string;
  readonly startedAt: number;
  status: string;
}

/** A screenshot, and the form that brings it. */
interface Screenshot {
  readonly userId: string;
  readonly fields: Readonly<Record<string, string>>;
  readonly size: number;
  isStored: boolean;
}

/** What a user tells of a bot that an error has stopped. */
interface Report {
  readonly userId: string;
  /** Keys of screenshots. */
  readonly resources: readonly string[];
  readonly description: string;
  readonly kv_order_id: string;
  readonly contact_type: string;
  readonly contact: string;
}

/** Tickers at a rate of a test's own, in place of one a second. */
interface TickerStorm {
  /** A second, to each connection; 0 leaves the last prices where they are. */
  readonly ticks: number;
  readonly perFrame: number;
}

/** Everything the services remember. It lives in memory, and `seedState` makes it anew each time. */
export interface ServicesState extends AccountState {
  prices: Prices;
  tickerStorm: TickerStorm | undefined;
  keys: VaultKey[];
  tradingTokens: Map<string, TradingToken>;
  favourites: Map<string, FavouritePair[]>;
  /** Push registrations by device id. */
  devices: Map<string, { token: string; userId: string | undefined }>;
  alarms: PriceAlarm[];
  /** The newest last. */
  notifications: Notification[];
  /** What the former push service still holds, for every device. */
  legacyAlarms: unknown[];
  adConfig: Record<string, unknown>;

  /** Milliseconds by which tests have pushed the clock of bots and orders forward. */
  skippedMs: number;
  /** Numbers bots, orders and transfers. */
  lastId: number;
  bots: Bot[];
  /** Records that a test put in front of a user's bots, whatever they hold. */
  injectedBots: { userId: string; record: Record<string, unknown> }[];
  spotOrders: SpotOrder[];
  /** By key id. */
  futures: Map<string, FuturesAccount>;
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
  balances: balancesWith(balances),
});
