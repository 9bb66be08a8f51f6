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
  /** The third part of some exchanges' keys, such as a passphrase. */
  readonly extra?: string;
  alias: string;
  readonly balances: Balances;
}

/** Allows a client to trade with one key for a short time. */
export interface TradingToken {
  readonly keyId: string;
  readonly account: 'spot' | 'swap' | 'both';
  /** The account token with which it was fetched. Both end when the user signs out. */
  readonly accountToken: string;
  /** Clients sign their calls with this secret. */
  readonly secret: string;
  /** Milliseconds since 1970. */
  expireAt: number;
}

export interface FavouritePair {
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
}

/** A push notification for the phones of its user. */
export interface Notification {
  readonly userId: string;
  readonly text: string;
  /** Passed to the app when the user taps the notification. */
  readonly data: Readonly<Record<string, string>>;
}

/** Notifies its user when a pair reaches a price. */
export interface PriceAlarm extends FavouritePair {
  readonly id: number;
  readonly userId: string;
  readonly price: number;
  /** 1: the price has to rise to the target; 0: it has to fall. */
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

/** An uploaded screenshot, or one that is expected with these form fields. */
interface Screenshot {
  readonly userId: string;
  readonly fields: Readonly<Record<string, string>>;
  readonly size: number;
  isStored: boolean;
}

/** A user's report about a bot that stopped with an error. */
interface Report {
  readonly userId: string;
  /** Keys of screenshots. */
  readonly resources: readonly string[];
  readonly description: string;
  readonly kv_order_id: string;
  readonly contact_type: string;
  readonly contact: string;
}

/** A load test: more tickers than the usual one a second. */
interface TickerStorm {
  /** Tickers a second for each connection; 0 freezes the last prices. */
  readonly ticks: number;
  readonly perFrame: number;
}

/** All data of the services. It is in memory only, and each start begins with `seedState`. */
export interface ServicesState extends AccountState {
  prices: Prices;
  tickerStorm: TickerStorm | undefined;
  keys: VaultKey[];
  tradingTokens: Map<string, TradingToken>;
  favourites: Map<string, FavouritePair[]>;
  /** Push registrations by device id. */
  devices: Map<string, { token: string; userId: string | undefined }>;
  alarms: PriceAlarm[];
  /** From the oldest to the newest. */
  notifications: Notification[];
  /** Alarms that the former push service returns to every device. */
  legacyAlarms: unknown[];
  adConfig: Record<string, unknown>;

  /** Milliseconds by which tests have set the clock of bots and orders forward. */
  skippedMs: number;
  /** The newest id of a bot, order or transfer. */
  lastId: number;
  bots: Bot[];
  /** Records from tests, valid or not, that are listed before a user's bots. */
  injectedBots: { userId: string; record: Record<string, unknown> }[];
  spotOrders: SpotOrder[];
  /** By key id. */
  futures: Map<string, FuturesAccount>;
  movements: Movement[];
  /** Pairs under maintenance, as "BASE/QUOTE": 1 warns, 2 forbids all trading. */
  pairStates: Map<string, 1 | 2>;
  /** Users who joined the fund for arbitrage bots. */
  insured: Set<string>;
  /** By the key that the feedback service chose for the upload. */
  screenshots: Map<string, Screenshot>;
  reports: Report[];
}

interface NewVaultKey {
  readonly userId: string;
  readonly exchange: string;
  readonly balances: Readonly<Record<string, number>>;
  readonly alias?: string;
  readonly apiKey?: string | undefined;
}

/** A key that no user has imported. Its id, API key and secret follow from user and exchange. */
export const newVaultKey = ({
  userId,
  exchange,
  balances,
  alias = '',
  apiKey = `${userId}-${exchange}`,
}: NewVaultKey): VaultKey => ({
  id: `key-${userId}-${exchange}`,
  userId,
  exchange,
  alias,
  apiKey,
  secret: `secret-of-${userId}-${exchange}`,
  balances: balancesWith(balances),
});
