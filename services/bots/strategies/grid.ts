import { roundedDown } from '../../core/amounts';
import { refuse } from '../../core/reply';
import type { BotLedger, MarketSnapshot } from '../ledger';
import { minOrderIn } from '../minOrder';
import { refusal } from '../refusals';
import type { Account, Draft, DraftRequest, Ending, Step, Strategy } from '../strategy';
import {
  type GridParams,
  gridParams,
  gridProblem,
  minInvestment,
  ownInvestment,
  readGridData,
} from './gridParams';
import { type GridState, gridRecord, liquidationOf } from './gridRecord';
import { gridTransfers } from './gridTransfers';
import { createLadder } from './ladder';
import { gapAt, unitNeeds, volumeFor } from './levels';
import { createLoan, type RunningLoan } from './loan';
import { convertInto, handOverPosition, hasReached, payBack, tradeTowards } from './trading';

/** The eight newer grids: on own money, with a loan, or on a futures account. */
export function draftGrid(request: DraftRequest): Draft {
  const { base, quote, snapshot } = request;
  const params = gridParams(readGridData(request.data, 'kv_order_data'), request);
  const price = params.condition ?? snapshot.price(base, quote);
  const problem = gridProblem(params, price);
  if (problem) refuse(refusal.badParams, problem);
  const least = minInvestment(params, price, minOrderIn(quote, snapshot));
  // 2 % of tolerance: clients round the minimum, and the price moves meanwhile.
  if (ownInvestment(params, price) < least * 0.98) refuse(refusal.badParams, 'INSUFFICIENT_INVEST');
  return {
    initialFunds: { [base]: params.base_total_investment, [quote]: params.quote_total_investment },
    start: (ledger, account) => runGrid(params, ledger, account, price),
  };
}

function runGrid(
  params: GridParams,
  ledger: BotLedger,
  account: Account,
  openPrice: number,
): Strategy {
  const { base, quote, earn_coin: earnCoin } = params;
  const loan = params.loan && createLoan(params.loan, ledger, base, quote);
  const state: GridState = {
    ladder: undefined,
    volume: params.per_volume ?? 0,
    openPrice,
    openAmount: 0,
    openCost: 0,
    profitStop: params.profit_stop,
    lossStop: params.loss_stop,
    condition: params.condition,
    conditionDirection: params.condition_direction ?? 1,
    triggeredAt: undefined,
    closedPrice: undefined,
    margin: new Map(),
    withdrawnProfit: 0,
  };
  return {
    earnCoin,
    opening: opening(params, state, ledger, loan),
    closing: (convert) => closing(params, state, ledger, account, loan, convert),
    run(snapshot) {
      state.ladder?.follow(snapshot);
      loan?.accrue(snapshot);
      return ending(params, state, ledger, snapshot);
    },
    invested() {
      const inQuote = ownInvestment(params, state.openPrice);
      const own = earnCoin === base ? inQuote / state.openPrice : inQuote;
      return own + (state.margin.get(earnCoin) ?? 0) - state.withdrawnProfit;
    },
    openOrders: () => (state.closedPrice === undefined ? (state.ladder?.openOrders() ?? []) : []),
    pairs: () => state.ladder?.pairs ?? [],
    data: (clock) => gridRecord(params, state, ledger, loan, clock),
    loan,
    ...gridTransfers(params, state, ledger),
  };
}

function openPosition(
  params: GridParams,
  state: GridState,
  ledger: BotLedger,
  snapshot: MarketSnapshot,
): void {
  const { base, quote, levels, isFuture } = params;
  const price = snapshot.price(base, quote);
  const isLong = params.trend === 'long';
  const volume =
    params.per_volume || roundedDown(volumeFor(levels, price, params.budget(price)), 8);
  const gap = gapAt(levels, price);
  // Only a futures account can hold less than nothing of a coin.
  const wanted = isFuture && !isLong ? -gap : unitNeeds(levels, gap).base;
  const before = ledger.held(base);
  tradeTowards(ledger, params, wanted * volume + params.pledgedBase, snapshot, 'virtual_open');
  state.openPrice = price;
  state.openAmount = ledger.held(base) - before;
  state.openCost = state.openAmount * price;
  state.volume = volume;
  state.ladder = createLadder({
    ledger,
    base,
    quote,
    levelAt: (index) => levels[index],
    volumeAt: () => volume,
    startGap: gap,
    depth: levels.length,
    openingSide: isLong ? 'buy' : 'sell',
    firstTrades: 'virtual_open',
    openPrice: price,
    openedAt: snapshot.now,
  });
}

function opening(
  params: GridParams,
  state: GridState,
  ledger: BotLedger,
  loan: RunningLoan | undefined,
): Step[] {
  const {
    base,
    quote,
    open_position_buy_limit: highest,
    open_position_sell_limit: lowest,
  } = params;
  const trigger: Step = {
    name: 'condition_lock',
    until: ({ price }) =>
      hasReached(price(base, quote), state.condition ?? 0, state.conditionDirection),
    work(snapshot) {
      state.triggeredAt = snapshot.now;
    },
  };
  const open: Step = {
    name: 'open_position',
    until({ price }) {
      const current = price(base, quote);
      return current <= (highest ?? current) && current >= (lowest ?? current);
    },
    work: (snapshot) => openPosition(params, state, ledger, snapshot),
  };
  const wait = params.condition === undefined ? [] : [trigger];
  if (params.isFuture) {
    const [validate, check] = [{ name: 'validate_grid' }, { name: 'check_position' }];
    return [{ name: 'prepare' }, ...wait, validate, open, check, { name: 'init_grid' }];
  }
  return [
    { name: 'prepare' },
    { name: 'lock_currency' },
    ...wait,
    ...(loan ? [{ name: 'assets_allocation', work: loan.borrow }] : []),
    { name: 'fee_allocation' },
    open,
    { name: 'init_grid' },
  ];
}

function closing(
  params: GridParams,
  state: GridState,
  ledger: BotLedger,
  account: Account,
  loan: RunningLoan | undefined,
  convert: boolean,
): Step[] {
  const destroy: Step = {
    name: 'destroy_grid',
    work({ price }) {
      state.closedPrice = price(params.base, params.quote);
    },
  };
  const sell: Step = {
    name: 'close_position',
    work: (snapshot) => convertInto(ledger, params.earn_coin, params, snapshot),
  };
  if (params.isFuture) {
    const leave: Step = {
      name: 'clean_up',
      work: (snapshot) => handOverPosition(ledger, account, params, snapshot),
    };
    return [{ name: 'pre-cancel' }, destroy, ...(convert ? [sell] : []), leave];
  }
  const repay: Step = {
    name: 'assets_deallocation',
    work(snapshot) {
      if (!loan?.borrowed()) return;
      payBack(ledger, loan.coin, params, snapshot);
      loan.recordRepayment(snapshot);
    },
  };
  return [
    { name: 'pre-cancel' },
    destroy,
    ...(loan ? [repay] : []),
    ...(convert ? [sell] : []),
    { name: 'unlock_currency' },
  ];
}

function ending(
  params: GridParams,
  state: GridState,
  ledger: BotLedger,
  snapshot: MarketSnapshot,
): Ending | undefined {
  const { base, quote, trend } = params;
  const { profitStop, lossStop } = state;
  const price = snapshot.price(base, quote);
  const liquidation = liquidationOf(params, state, ledger);
  if (liquidation && hasReached(price, liquidation.price, liquidation.direction)) {
    return { reason: 'force_liquidation', convert: true };
  }
  const gain = trend === 'long' ? 1 : -1;
  if (profitStop && hasReached(price, profitStop, gain)) {
    return { reason: 'profit_stop', convert: true };
  }
  if (lossStop && hasReached(price, lossStop, -gain)) return { reason: 'loss_stop', convert: true };
  return undefined;
}
