import type { BotLedger, MarketSnapshot, Pair, SimulatedOrder } from './ledger';

/** A status of a bot that starts or stops. It lasts a second, or until `until` returns true. */
export interface Step {
  readonly name: string;
  until?(snapshot: MarketSnapshot): boolean;
  /** Runs at the end of the step. */
  work?(snapshot: MarketSnapshot): void;
}

/** Why a bot stops, and what happens to its coins. */
export interface Ending {
  readonly reason: string;
  /** The bot converts its coins into `earnCoin` before it returns them. */
  readonly convert: boolean;
  /** "closed": the bot has completed its strategy. */
  readonly status?: 'canceled' | 'closed';
  /** The user may start the bot again. */
  readonly canRetry?: boolean;
}

export interface TransferRequest {
  readonly type: 'profit' | 'margin' | 'investment';
  readonly direction: 'in' | 'out';
  readonly amount: number;
  readonly coin: string;
}

/** The bots' clock. `clientTime` converts a time for clients: without what tests have skipped. */
export interface ClientClock {
  readonly now: number;
  clientTime(time: number): number;
}

interface TriggerChange {
  readonly type: string;
  /** `undefined` removes the trigger. */
  readonly price: number | undefined;
  /** 1: the price has to rise to the trigger; -1: it has to fall. */
  readonly direction: number;
}

/** The behaviour of one kind of bot. The bot's coins are in its `BotLedger`. */
export interface Strategy {
  /** The coin in which the bot counts its profit. */
  readonly earnCoin: string;
  readonly opening: readonly Step[];
  closing(convert: boolean): readonly Step[];
  /** The status of a running bot, for kinds that have several. */
  runningState?(): string;
  /** Advances a running bot by one second. Returns the reason when the bot must stop. */
  run(snapshot: MarketSnapshot): Ending | undefined;
  /** The highest or lowest price that a trailing bot follows. Each change is pushed to clients. */
  extremePrice?(): number | undefined;

  /** The investment in the earn coin. */
  invested(): number;
  /** Open orders on the exchange. */
  openOrders(): readonly SimulatedOrder[];
  /** `kv_order_data` without the fields that all kinds share. */
  data(clock: ClientClock): Record<string, unknown>;

  /** The paired trades of a grid, newest last. */
  pairs?(): readonly Pair[];
  readonly loan?: { records(page: number, size: number, clock: ClientClock): unknown } | undefined;
  /** Lists that only this kind of bot has, by the last part of their path. */
  readonly lists?: Readonly<Record<string, (clock: ClientClock) => readonly unknown[]>>;

  /** Refuses a transfer that this kind of bot doesn't support. */
  checkTransfer?(request: TransferRequest, snapshot: MarketSnapshot): void;
  /** Runs after money came in, and before money leaves, so that the bot can sell coins for it. */
  applyTransfer?(request: TransferRequest, snapshot: MarketSnapshot): void;
  /** The profit that the user can take out of the running bot. */
  releasableProfit?(): number;
  setTrigger?(change: TriggerChange): void;
  /** Handlers for changes by the user, by the name of the change. They read the request's body. */
  readonly changes?: Readonly<Record<string, (body: unknown, snapshot: MarketSnapshot) => unknown>>;
}

/** The exchange account that a bot takes its money from and returns it to. */
export interface Account {
  free(coin: string): number;
  /** Refuses the request when the free balance is too low. */
  withdraw(coin: string, amount: number): void;
  deposit(coin: string, amount: number): void;
  /** Adds a position that a bot leaves open. The amount of a short position is negative. */
  takeOver?(symbol: string, amount: number, price: number): void;
}

/** A valid request for a bot: the coins that it takes from the account, and how it starts. */
export interface Draft {
  readonly initialFunds: Readonly<Record<string, number>>;
  start(ledger: BotLedger, account: Account): Strategy;
}

export interface DraftRequest {
  readonly type: string;
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  /** `kv_order_data` as the client sent it. */
  readonly data: unknown;
  readonly account: Account;
  readonly snapshot: MarketSnapshot;
}

export type CreateDraft = (request: DraftRequest) => Draft;
