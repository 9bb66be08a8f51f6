import type { AccountState } from './account/accountState';
import type { Bot } from './bots/bot';
import type { Balances } from './coinBalances';
import type { FuturesAccount } from './futures/account';
import type { Prices } from './markets/prices';

/** An API key of an exchange, which the operator's vault stores for a user. */
export interface VaultKey {
  readonly id: string;
  readonly userId: string;
  readonly exchange: string;
  readonly apiKey: string;
  readonly secret: string;
  /** The third field of the key, such as a passphrase. Only some exchanges have it. */
  readonly extra?: string;
  alias: string;
  readonly balances: Balances;
}

/** A token that allows a client to trade with one key for a short time. */
export interface TradingToken {
  readonly keyId: string;
  readonly account: 'spot' | 'swap' | 'both';
  /**
   * The account token with which the client fetched this token. Both become invalid when the user
   * signs out.
   */
  readonly accountToken: string;
  /** The secret with which clients sign their calls. */
  readonly secret: string;
  /** The time when the token expires, in milliseconds since 1970. */
  expireAt: number;
}

export interface FavouritePair {
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
}

export interface Notification {
  readonly userId: string;
  readonly text: string;
  /** Data for the app, which receives them when the user taps the notification. */
  readonly data: Readonly<Record<string, string>>;
}

export interface PriceAlarm extends FavouritePair {
  readonly id: number;
  readonly userId: string;
  readonly price: number;
  /** The price movement that reaches the target: 1 for a rise, 0 for a fall. */
  readonly direction: 0 | 1;
  status: 'pending' | 'sent';
  /** The time when the user set the alarm, in seconds since 1970. */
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
  /** The value that has been filled so far, in the quote coin. */
  cost: number;
  /** The fee, in the coin that the user receives: base for a buy, quote for a sell. */
  fee: number;
  tradedAt: number | undefined;
}

/** A deposit or a withdrawal. */
export interface Movement {
  readonly id: string;
  readonly keyId: string;
  readonly type: 'deposit' | 'withdraw';
  /** The coin's id on its blockchain, such as "USDTERC20". */
  readonly currency: string;
  readonly amount: number;
  readonly address: string;
  readonly tag: string;
  readonly startedAt: number;
  status: 'APPLIED' | 'APPROVED' | 'REMITTED' | 'FINISHED' | 'CANCELED' | 'CONFIRMED';
}

/** A screenshot that a client has uploaded, or may upload with these form fields. */
interface Screenshot {
  readonly userId: string;
  readonly fields: Readonly<Record<string, string>>;
  readonly size: number;
  isStored: boolean;
}

/** A user's report about a bot that stopped with an error. */
interface Report {
  readonly userId: string;
  /** The keys of the uploaded screenshots in `screenshots`. */
  readonly resources: readonly string[];
  readonly description: string;
  readonly kv_order_id: string;
  readonly contact_type: string;
  readonly contact: string;
}

/** Maintenance of a pair: users are only warned, or can't trade on it at all. */
export const PAIR_STATE = { warned: 1, closed: 2 } as const;
type PairState = (typeof PAIR_STATE)[keyof typeof PAIR_STATE];

/** Settings of a load test, which sends more tickers than the usual one a second. */
interface TickerStorm {
  /** The number of tickers a second for each connection; 0 freezes all prices. */
  readonly ticks: number;
  readonly perFrame: number;
}

/** All data of the services. They are in memory only: each start begins with `seedState`. */
export interface ServicesState extends AccountState {
  prices: Prices;
  tickerStorm: TickerStorm | undefined;
  /** Pairs that the quotation services no longer send, as "exchange/BASE/QUOTE". */
  unquotedPairs: Set<string>;
  keys: VaultKey[];
  tradingTokens: Map<string, TradingToken>;
  favourites: Map<string, FavouritePair[]>;
  /** Phones that have registered for push notifications, by device id. */
  devices: Map<string, { token: string; userId: string | undefined }>;
  alarms: PriceAlarm[];
  /** All push notifications, the oldest first. */
  notifications: Notification[];
  /** Price alarms that the former push service returns to every device. */
  legacyAlarms: unknown[];
  adConfig: Record<string, unknown>;

  /** Milliseconds by which tests have set the clock of bots and orders forward. */
  skippedMs: number;
  /** The newest id of a bot, order or transfer. */
  lastId: number;
  bots: Bot[];
  /**
   * Records that tests have put before the bots in a user's list. Some of them are invalid on
   * purpose.
   */
  injectedBots: { userId: string; record: Record<string, unknown> }[];
  spotOrders: SpotOrder[];
  /** Futures accounts by the id of their key. Each key has one. */
  futures: Map<string, FuturesAccount>;
  movements: Movement[];
  /** Pairs under maintenance, as "BASE/QUOTE". */
  pairStates: Map<string, PairState>;
  /** Ids of the users who have joined the insurance fund for arbitrage bots. */
  insured: Set<string>;
  /** Screenshots by the key that the feedback service has chosen for the upload. */
  screenshots: Map<string, Screenshot>;
  reports: Report[];
}
