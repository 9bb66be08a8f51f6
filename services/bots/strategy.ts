import type { BotLedger, MarketSnapshot, Pair, SimulatedOrder } from './ledger';

/** A state that a bot stays in for a second, or until `until` says yes. */
export interface Step {
  readonly name: string;
  until?(snapshot: MarketSnapshot): boolean;
  /** What the bot has done when it leaves this state. */
  work?(snapshot: MarketSnapshot): void;
}

/** Why a bot stops by itself, and what becomes of its coins. */
export interface Ending {
  readonly reason: string;
  readonly convert: boolean;
  /** "closed": it did what it was made for. */
  readonly status?: 'canceled' | 'closed';
  /** The user may start it again. */
  readonly canRetry?: boolean;
}

export interface TransferRequest {
  readonly type: 'profit' | 'margin' | 'investment';
  readonly direction: 'in' | 'out';
  readonly amount: number;
  readonly coin: string;
}

/** The bots' clock as clients see it: without the time that a test has skipped. */
export interface ClientClock {
  readonly now: number;
  clientTime(time: number): number;
}

interface TriggerChange {
  readonly type: string;
  /** Missing takes the trigger away. */
  readonly price: number | undefined;
  readonly direction: number;
}

/** The behaviour of one kind of bot. All its coins are in the bot's `Books`. */
export interface Strategy {
  /** The coin in which the bot counts its profit. */
  readonly earnCoin: string;
  readonly opening: readonly Step[];
  closing(convert: boolean): readonly Step[];
  /** The inner state of a running bot, for kinds that have several. */
  runningState?(): string;
  run(snapshot: MarketSnapshot): Ending | undefined;
  /** A figure whose every change clients hear of, beside trades and states. */
  extremePrice?(): number | undefined;

  /** The investment in the earn coin. */
  invested(): number;
  /** Orders that rest on the exchange. */
  openOrders(): readonly SimulatedOrder[];
  /** `kv_order_data`, but for what every kind has. */
  data(clock: ClientClock): Record<string, unknown>;

  /** Cycles of kinds that buy low and sell high; newest last. */
  pairs?(): readonly Pair[];
  readonly loan?: { records(page: number, size: number, clock: ClientClock): unknown } | undefined;
  /** Extra lists that only one kind has, by the last part of their path. */
  readonly lists?: Readonly<Record<string, (clock: ClientClock) => readonly unknown[]>>;

  /** Refuses the call when this kind of bot can't do it. */
  checkTransfer?(payload: TransferRequest, snapshot: MarketSnapshot): void;
  /** Runs after a deposit, and before a withdrawal, to free the coins for it. */
  applyTransfer?(payload: TransferRequest, snapshot: MarketSnapshot): void;
  /** How much profit can leave the bot. */
  releasableProfit?(): number;
  setTrigger?(change: TriggerChange): void;
  /** Changes what the user may change while the bot runs, from the call's body. */
  readonly changes?: Readonly<Record<string, (body: unknown, snapshot: MarketSnapshot) => unknown>>;
}

/** The account that a bot's money comes from. */
export interface Account {
  free(coin: string): number;
  /** Refuses the call when there is too little. */
  withdraw(coin: string, amount: number): void;
  pay(coin: string, amount: number): void;
  /** Goes on with a position that a bot leaves open; below 0 it is a short one. */
  takeOver?(symbol: string, amount: number, price: number): void;
}

/** A checked request: the coins that the bot takes from the account, and how it begins. */
export interface Draft {
  readonly initialFunds: Readonly<Record<string, number>>;
  start(ledger: BotLedger, account: Account): Strategy;
}

export interface DraftRequest {
  readonly type: string;
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  /** `kv_order_data` as sent. */
  readonly data: unknown;
  readonly account: Account;
  readonly snapshot: MarketSnapshot;
}

export type DraftKind = (request: DraftRequest) => Draft;
