import type { BotLedger, MarketSnapshot, Pair, SimulatedOrder } from './ledger';

/**
 * One step of a bot that starts or stops. Clients see its name as the bot's status. It lasts one
 * second, or until `until` returns true.
 */
export interface Step {
  readonly name: string;
  until?(snapshot: MarketSnapshot): boolean;
  /** Does the work of this step, such as a trade, at the step's end. */
  work?(snapshot: MarketSnapshot): void;
}

/** Why a bot stops, and what happens to its coins. */
export interface Ending {
  readonly reason: string;
  /** Whether the bot converts its coins into `earnCoin` before it returns them. */
  readonly convert: boolean;
  /** The bot's final status: "closed" when it has completed its strategy, "canceled" otherwise. */
  readonly status?: 'canceled' | 'closed';
  readonly canRetry?: boolean;
}

export interface TransferRequest {
  readonly type: 'profit' | 'margin' | 'investment';
  readonly direction: 'in' | 'out';
  readonly amount: number;
  readonly coin: string;
}

/**
 * The bots' clock, which tests can set forward. `clientTime` converts one of its times for clients
 * by subtracting what tests have skipped.
 */
export interface ClientClock {
  readonly now: number;
  clientTime(time: number): number;
}

interface TriggerChange {
  readonly type: string;
  /** The new trigger price; `undefined` removes the trigger. */
  readonly price: number | undefined;
  /** The price movement that reaches the trigger: 1 for a rise, -1 for a fall. */
  readonly direction: number;
}

/** The behaviour of one bot type. The bot's coins are in its `BotLedger`. */
export interface Strategy {
  /** The coin in which the bot counts its profit. */
  readonly earnCoin: string;
  readonly opening: readonly Step[];
  closing(convert: boolean): readonly Step[];
  /**
   * The status of a running bot. Only bot types with several such states need this function.
   */
  runningState?(): string;
  /** Advances a running bot by one second. Returns the reason when the bot must stop. */
  run(snapshot: MarketSnapshot): Ending | undefined;
  /** The highest or lowest price that a trailing bot follows. Each change is pushed to clients. */
  extremePrice?(): number | undefined;

  /** The invested amount, in `earnCoin`. */
  invested(): number;
  /**
   * The margin that the user has added to the running bot, minus the margin and profit that the user
   * has taken out, in `earnCoin`. It counts neither as investment nor as profit.
   */
  movedIn?(): number;
  openOrders(): readonly SimulatedOrder[];
  /** The bot's `kv_order_data`, without the fields that all bot types share. */
  data(clock: ClientClock): Record<string, unknown>;

  /** The paired trades of a grid, newest last. */
  pairs?(): readonly Pair[];
  readonly loan?: { records(page: number, size: number, clock: ClientClock): unknown } | undefined;
  /** Lists that only this bot type has, by the last part of their route's path. */
  readonly lists?: Readonly<Record<string, (clock: ClientClock) => readonly unknown[]>>;

  /** Refuses a transfer that this bot type doesn't support. */
  checkTransfer?(request: TransferRequest, snapshot: MarketSnapshot): void;
  /**
   * Runs after the user has transferred money to the bot, and before the bot pays money out. The
   * bot can buy coins with the new money, or sell coins for the payment.
   */
  applyTransfer?(request: TransferRequest, snapshot: MarketSnapshot): void;
  releasableProfit?(): number;
  setTrigger?(change: TriggerChange): void;
  /** Sets the fee rate with which clients calculate the profit. */
  setFeeRate?(rate: number): void;
  /** Records that the user has confirmed the profit of the stopped bot. */
  takeProfit?(): void;
  /**
   * Changes that only this bot type has, by the last part of their route's path. Each one reads
   * the request's body, and returns the response's data.
   */
  readonly changes?: Readonly<Record<string, (body: unknown, snapshot: MarketSnapshot) => unknown>>;
}

/** The exchange account that a bot takes its money from and returns it to. */
export interface Account {
  free(coin: string): number;
  /** Takes money from the account. Refuses the request when the free balance is too low. */
  withdraw(coin: string, amount: number): void;
  deposit(coin: string, amount: number): void;
  /** Adds a position that a stopped bot leaves open. The amount of a short position is negative. */
  takeOver?(symbol: string, amount: number, price: number): void;
}

/**
 * A checked request for a new bot: the coins that the bot takes from the account, and how it
 * starts.
 */
export interface Draft {
  readonly initialFunds: Readonly<Record<string, number>>;
  start(ledger: BotLedger, account: Account): Strategy;
}

export interface DraftRequest {
  readonly type: string;
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  /** The bot's `kv_order_data`, not checked yet. */
  readonly data: unknown;
  readonly account: Account;
  readonly snapshot: MarketSnapshot;
}

export type CreateDraft = (request: DraftRequest) => Draft;
