/*
 * Checks a request for a new grid and turns it into a strategy that can be opened, run and closed.
 * `draftGrid` refuses bad parameters before anything starts; `runGrid` then creates one mutable
 * state that the steps, the transfers and the records share. The opening steps end with a position
 * and its limit orders, and each later snapshot fills orders, accrues interest and looks for a
 * reason to stop. The closing steps record the final price first, because the rest of the grid
 * takes that price as the sign that it has stopped.
 */
import { roundedDown } from '../../core/amounts';
import { refuse } from '../../core/reply';
import type { BotLedger, MarketSnapshot } from '../ledger';
import { minOrderIn } from '../minOrder';
import { refusal } from '../refusals';
import type { Account, Draft, DraftRequest, Ending, Step, Strategy } from '../strategy';
import { createGridOrders } from './gridOrders';
import {
  type GridParams,
  gridParams,
  gridProblem,
  isBelowMinimum,
  minInvestment,
  ownInvestment,
  readGridData,
} from './gridParams';
import { type GridState, gridRecord, liquidationOf, type RunningGrid } from './gridRecord';
import { gridTransfers } from './gridTransfers';
import { gapAt, unitNeeds, volumeFor } from './levels';
import { createLoan } from './loan';
import { convertInto, handOverPosition, hasReached, repayLoan, tradeTowards } from './trading';

/**
 * Creates the eight newer types of grids: with own money only, with a loan, or on a futures
 * account.
 */
export function draftGrid(request: DraftRequest): Draft {
  const { base, quote, snapshot } = request;
  const params = gridParams(readGridData(request.data, 'kv_order_data'), request);
  // A grid with a trigger price opens only around that price, so its limits and minimum investment
  // are checked there and not at today's price. The same value serves as the opening price until
  // `openPosition` replaces it.
  const price = params.condition ?? snapshot.price(base, quote);
  const problem = gridProblem(params, price);
  if (problem) refuse(refusal.badParams, problem);
  const minimum = minInvestment(params, price, minOrderIn(quote, snapshot));
  if (isBelowMinimum(ownInvestment(params, price), minimum)) {
    refuse(refusal.badParams, 'INSUFFICIENT_INVEST');
  }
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
    gridOrders: undefined,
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
    lastLiquidation: undefined,
    margin: new Map(),
    withdrawnProfit: 0,
    movedIn: 0,
  };
  const grid: RunningGrid = { params, state, ledger, account, loan };
  return {
    earnCoin,
    opening: opening(grid),
    closing: (convert) => closing(grid, convert),
    // The order matters: fills move the gap and change the holdings, and interest changes the
    // debt, so the check for an ending must come last to see the grid as it is at this snapshot.
    run(snapshot) {
      state.gridOrders?.follow(snapshot);
      loan?.accrue(snapshot);
      return findEnding(grid, snapshot);
    },
    invested() {
      // With 1 base coin and 100 quote coins at an opening price of 50, the investment is 150 in
      // quote coins, or 3 if the grid earns the base coin.
      const inQuote = ownInvestment(params, state.openPrice);
      return earnCoin === base ? inQuote / state.openPrice : inQuote;
    },
    movedIn: () => state.movedIn,
    openOrders: () =>
      state.closedPrice === undefined ? (state.gridOrders?.openOrders() ?? []) : [],
    pairs: () => state.gridOrders?.pairs ?? [],
    data: (clock) => gridRecord(grid, clock),
    loan,
    ...gridTransfers(grid),
  };
}

function openPosition({ params, state, ledger }: RunningGrid, snapshot: MarketSnapshot): void {
  const { base, quote, levels, isFuture } = params;
  const price = snapshot.price(base, quote);
  const isLong = params.trend === 'long';
  // A `per_volume` of 0 counts as missing, which is why this isn't `??`. Rounding down keeps the
  // orders together within the budget.
  const volume =
    params.per_volume || roundedDown(volumeFor(levels, price, params.budget(price)), 8);
  const gap = gapAt(levels, price);
  // The number of sell orders, for which the grid buys coins at its start. Futures grids that bet
  // on falling prices open a short position for their buy orders instead, so their number is
  // negative.
  const ordersToCover = isFuture && !isLong ? -gap : unitNeeds(levels, gap).base;
  // A short futures grid whose gap is at index 3 has three buy orders below it, so with a volume
  // of 2 its target is -6. Pledged coins are added because they stay in the ledger: without them,
  // the opening trade would count the collateral as coins to sell.
  const target = ordersToCover * volume + params.pledgedBase;
  // The ledger can already hold base coins, so the opening amount is the difference: from 2 to 5
  // coins gives 3. It is negative if the grid sold coins to open.
  const before = ledger.held(base);
  tradeTowards(ledger, params, { target, tag: 'virtual_open' }, snapshot);
  state.openPrice = price;
  state.openAmount = ledger.held(base) - before;
  state.openCost = state.openAmount * price;
  state.volume = volume;
  state.gridOrders = createGridOrders({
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

function opening(grid: RunningGrid): Step[] {
  const { params, state, loan } = grid;
  const {
    base,
    quote,
    open_position_buy_limit: maxPrice,
    open_position_sell_limit: minPrice,
  } = params;
  // Reads the condition from the state at each check, but whether this step exists at all was
  // decided by `params.condition`.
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
    // Both limits are inclusive, and a missing one doesn't restrict the price. With limits of 90
    // and 110, the grid opens at 110 but waits at 111.
    until({ price }) {
      const current = price(base, quote);
      const isLowEnough = maxPrice === undefined || current <= maxPrice;
      const isHighEnough = minPrice === undefined || current >= minPrice;
      return isLowEnough && isHighEnough;
    },
    work: (snapshot) => openPosition(grid, snapshot),
  };
  const triggerSteps = params.condition === undefined ? [] : [trigger];
  if (params.isFuture) {
    return [
      { name: 'prepare' },
      ...triggerSteps,
      { name: 'validate_grid' },
      open,
      { name: 'check_position' },
      { name: 'init_grid' },
    ];
  }
  // The loan must be borrowed before `open`, whose trade starts from the coins in the ledger.
  // Steps without `work` change nothing here.
  return [
    { name: 'prepare' },
    { name: 'lock_currency' },
    ...triggerSteps,
    ...(loan ? [{ name: 'assets_allocation', work: loan.borrow }] : []),
    { name: 'fee_allocation' },
    open,
    { name: 'init_grid' },
  ];
}

function closing(grid: RunningGrid, convert: boolean): Step[] {
  const { params, state, ledger, account, loan } = grid;
  const destroy: Step = {
    name: 'destroy_grid',
    work({ price }) {
      // Must run before `closedPrice` is set: from then on, `liquidationOf` returns only this
      // stored value, which would still be undefined.
      state.lastLiquidation = liquidationOf(grid);
      state.closedPrice = price(params.base, params.quote);
    },
  };
  const sell: Step = {
    name: 'close_position',
    work: (snapshot) => convertInto(ledger, params.earn_coin, params, snapshot),
  };
  if (params.isFuture) {
    const handOver: Step = {
      name: 'clean_up',
      work: (snapshot) => handOverPosition(ledger, account, params, snapshot),
    };
    return [{ name: 'pre-cancel' }, destroy, ...(convert ? [sell] : []), handOver];
  }
  const repay: Step = {
    name: 'assets_deallocation',
    work(snapshot) {
      // There is nothing to repay if the grid stops before it has borrowed, for example while it
      // waits for its trigger price.
      if (!loan?.borrowed()) return;
      repayLoan(ledger, loan.coin, params, snapshot);
      loan.recordRepayment(snapshot);
    },
  };
  // The loan is repaid before the optional conversion, so that only what is left after the debt is
  // converted into the coin that the grid earns.
  return [
    { name: 'pre-cancel' },
    destroy,
    ...(loan ? [repay] : []),
    ...(convert ? [sell] : []),
    { name: 'unlock_currency' },
  ];
}

function findEnding(grid: RunningGrid, snapshot: MarketSnapshot): Ending | undefined {
  const { base, quote, trend } = grid.params;
  const { profitStop, lossStop } = grid.state;
  const price = snapshot.price(base, quote);
  const liquidation = liquidationOf(grid);
  // Liquidation comes first, so it is the reason given when a stop is reached at the same
  // snapshot.
  if (liquidation && hasReached(price, liquidation.price, liquidation.direction)) {
    return { reason: 'force_liquidation', convert: true };
  }
  // A long grid takes its profit on a rise and its loss on a fall; a short grid does the opposite,
  // so its profit stop at 80 waits for the price to fall there. A stop of 0 counts as not set.
  const profitDirection = trend === 'long' ? 1 : -1;
  if (profitStop && hasReached(price, profitStop, profitDirection)) {
    return { reason: 'profit_stop', convert: true };
  }
  if (lossStop && hasReached(price, lossStop, -profitDirection)) {
    return { reason: 'loss_stop', convert: true };
  }
  return undefined;
}
