import { tidy } from '../core/amounts';
import { type BotLedger, type MarketSnapshot, worth } from './ledger';
import type { Account, Draft, Ending, Step, Strategy, TransferRequest } from './strategy';

interface BotIdentity {
  readonly id: string;
  readonly userId: string;
  readonly keyId: string;
  readonly type: string;
  readonly exchange: string;
  readonly base: string;
  readonly quote: string;
  readonly createdAt: number;
  readonly note: string | null;
  readonly copyType: string | null;
}

export interface Transfer extends TransferRequest {
  readonly id: string;
  readonly startedAt: number;
  status: 'processing' | 'success' | 'error';
  error: string | undefined;
}

interface HistoryPoint {
  readonly time: number;
  /** The bot's investment at `time`. The user may have changed it since. */
  readonly invested: number;
  readonly profit: number;
  /** The number of all trades until `time`. */
  readonly trades: number;
}

export interface Bot extends BotIdentity {
  readonly ledger: BotLedger;
  readonly account: Account;
  readonly strategy: Strategy;
  stage: 'opening' | 'running' | 'closing' | 'ended';
  /** The remaining steps of a bot that opens or closes, the current one first. */
  steps: readonly Step[];
  ending: Ending | undefined;
  closedAt: number | undefined;
  closeNote: string | null;
  readonly transfers: Transfer[];
  history: readonly HistoryPoint[];
}

export function startBot(
  identity: BotIdentity,
  ledger: BotLedger,
  account: Account,
  draft: Draft,
): Bot {
  for (const [coin, amount] of Object.entries(draft.initialFunds)) {
    if (amount === 0) continue;
    account.withdraw(coin, amount);
    ledger.add(coin, amount);
  }
  const strategy = draft.start(ledger, account);
  return {
    ...identity,
    ledger,
    account,
    strategy,
    stage: 'opening',
    steps: strategy.opening,
    ending: undefined,
    closedAt: undefined,
    closeNote: null,
    transfers: [],
    history: [],
  };
}

function failTransfer(transfer: Transfer, error: string): void {
  transfer.status = 'error';
  transfer.error = error;
}

export function beginClosing(bot: Bot, ending: Ending): void {
  // End pending transfers: when they are due, the bot may have sold or returned its coins already.
  for (const transfer of bot.transfers) {
    if (transfer.status === 'processing') failTransfer(transfer, 'the bot has stopped');
  }
  bot.ending = ending;
  bot.stage = 'closing';
  // A bot that has completed its strategy has already closed its position: it needs no closing
  // steps.
  bot.steps = ending.status === 'closed' ? [] : bot.strategy.closing(ending.convert);
}

/**
 * Returns the bot's coins to its account. The ledger keeps the amounts, since clients still read
 * them in the bot's record.
 */
function finishClosing(bot: Bot, now: number): void {
  for (const [coin, amount] of bot.ledger.holdings)
    if (amount > 0) bot.account.deposit(coin, amount);
  bot.stage = 'ended';
  bot.closedAt = now;
}

/** Restarts a bot that has stopped because the balance was too low. */
export function recover(bot: Bot): void {
  // Empty the ledger: the stopped bot has already returned its coins to the account. Its profit
  // begins at 0 again, so the former figures no longer fit.
  bot.ledger.holdings.clear();
  bot.history = [];
  bot.ending = undefined;
  bot.closedAt = undefined;
  bot.stage = 'opening';
  bot.steps = bot.strategy.opening;
}

const TRANSFER_MS = 2000;

function finishTransfer(bot: Bot, transfer: Transfer, snapshot: MarketSnapshot): void {
  const { direction, coin, amount } = transfer;
  if (direction === 'in' && bot.account.free(coin) < amount) {
    failTransfer(transfer, 'not_enough_balance');
    return;
  }
  if (direction === 'in') {
    bot.account.withdraw(coin, amount);
    bot.ledger.add(coin, amount);
  }
  bot.strategy.applyTransfer?.(transfer, snapshot);
  if (direction === 'out') {
    bot.ledger.add(coin, -amount);
    bot.account.deposit(coin, amount);
  }
  transfer.status = 'success';
}

/** What a bot has earned so far, in its `earnCoin`. */
export const profitOf = ({ ledger, strategy }: Bot, snapshot: MarketSnapshot): number =>
  tidy(
    worth(ledger, strategy.earnCoin, snapshot) - strategy.invested() - (strategy.movedIn?.() ?? 0),
  );

const MINUTE = 60_000;
const MAX_HISTORY_POINTS = 120;

/**
 * Records the bot's figures once in each interval. The interval doubles when the bot gets older, and
 * the history then keeps one point for each of the longer intervals: charts show the points at equal
 * distances.
 */
function recordHistory(bot: Bot, snapshot: MarketSnapshot): void {
  const { createdAt, history, ledger, strategy } = bot;
  const minInterval = (snapshot.now - createdAt) / MAX_HISTORY_POINTS;
  const interval = MINUTE * 2 ** Math.max(0, Math.ceil(Math.log2(minInterval / MINUTE)));
  const intervalAt = (time: number): number => Math.floor((time - createdAt) / interval);
  const beginsInterval = (time: number, previous: HistoryPoint | undefined): boolean =>
    !previous || intervalAt(time) !== intervalAt(previous.time);
  if (!beginsInterval(snapshot.now, history.at(-1))) return;
  // As trades of a grid, count only complete pairs of a purchase and a sale. For the other bots,
  // count every trade.
  const pairs = strategy.pairs?.().filter(({ buy, sell }) => buy && sell);
  bot.history = [
    ...history.filter(({ time }, index) => beginsInterval(time, history[index - 1])),
    {
      time: snapshot.now,
      invested: strategy.invested(),
      profit: profitOf(bot, snapshot),
      trades: (pairs ?? ledger.trades).length,
    },
  ];
}

/** Advances a bot by one second. Returns true when the change must be pushed to its owner. */
export function advanceBot(bot: Bot, snapshot: MarketSnapshot): boolean {
  if (bot.stage === 'ended') return false;
  if (bot.stage !== 'running') return runStep(bot, snapshot);
  const dueTransfers = bot.transfers.filter(
    ({ status, startedAt }) => status === 'processing' && snapshot.now - startedAt >= TRANSFER_MS,
  );
  for (const transfer of dueTransfers) finishTransfer(bot, transfer, snapshot);
  const hasChanged = runStrategy(bot, snapshot);
  return hasChanged || dueTransfers.length > 0;
}

function runStrategy(bot: Bot, snapshot: MarketSnapshot): boolean {
  const { ledger, strategy } = bot;
  const tradesBefore = ledger.trades.length;
  const stateBefore = strategy.runningState?.();
  const extremePriceBefore = strategy.extremePrice?.();
  const ending = strategy.run(snapshot);
  recordHistory(bot, snapshot);
  if (ending) beginClosing(bot, ending);
  return (
    ending !== undefined ||
    ledger.trades.length > tradesBefore ||
    strategy.runningState?.() !== stateBefore ||
    strategy.extremePrice?.() !== extremePriceBefore
  );
}

function runStep(bot: Bot, snapshot: MarketSnapshot): boolean {
  const [current, ...rest] = bot.steps;
  if (current?.until && !current.until(snapshot)) return false;
  current?.work?.(snapshot);
  bot.steps = rest;
  if (rest.length > 0) return true;
  if (bot.stage === 'opening') bot.stage = 'running';
  else finishClosing(bot, snapshot.now);
  return true;
}
