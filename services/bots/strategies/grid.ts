import { roundedDown } from '../../core/amounts';
import { refuse } from '../../core/reply';
import type { Books, Moment } from '../books';
import { leastOrderIn } from '../leastOrder';
import { refusal } from '../refusals';
import type { Account, Draft, DraftRequest, Ending, Step, Strategy } from '../strategy';
import { dangerOf, type GridState, gridRecord } from './gridRecord';
import {
  type GridTerms,
  gridProblem,
  gridTerms,
  leastInvestment,
  ownInvestment,
  readGridData,
} from './gridTerms';
import { gridTransfers } from './gridTransfers';
import { setLadder } from './ladder';
import { gapAt, unitNeeds, volumeFor } from './levels';
import { type RunningLoan, takeLoan } from './loan';
import { convertInto, hasReached, leavePosition, payBack, tradeTowards } from './trading';

/** The eight newer grids: on own money, with a loan, or on a futures account. */
export function draftGrid(request: DraftRequest): Draft {
  const { base, quote, moment } = request;
  const terms = gridTerms(readGridData(request.data, 'kv_order_data'), request);
  const price = terms.condition ?? moment.price(base, quote);
  const problem = gridProblem(terms, price);
  if (problem) refuse(refusal.badTerms, problem);
  const least = leastInvestment(terms, price, leastOrderIn(quote, moment));
  // 2 % of tolerance: clients round the minimum, and the price moves meanwhile.
  if (ownInvestment(terms, price) < least * 0.98) refuse(refusal.badTerms, 'INSUFFICIENT_INVEST');
  return {
    stakes: { [base]: terms.base_total_investment, [quote]: terms.quote_total_investment },
    found: (books, account) => runGrid(terms, books, account, price),
  };
}

function runGrid(terms: GridTerms, books: Books, account: Account, openPrice: number): Strategy {
  const { base, quote, earn_coin: earnCoin } = terms;
  const loan = terms.loan && takeLoan(terms.loan, books, base, quote);
  const state: GridState = {
    ladder: undefined,
    volume: terms.per_volume ?? 0,
    openPrice,
    openAmount: 0,
    openCost: 0,
    profitStop: terms.profit_stop,
    lossStop: terms.loss_stop,
    condition: terms.condition,
    conditionDirection: terms.condition_direction ?? 1,
    triggeredAt: undefined,
    closedPrice: undefined,
    margin: new Map(),
    withdrawn: 0,
  };
  return {
    earnCoin,
    opening: opening(terms, state, books, loan),
    closing: (convert) => closing(terms, state, books, account, loan, convert),
    run(moment) {
      state.ladder?.follow(moment);
      loan?.accrue(moment);
      return ending(terms, state, books, moment);
    },
    invested() {
      const inQuote = ownInvestment(terms, state.openPrice);
      const own = earnCoin === base ? inQuote / state.openPrice : inQuote;
      return own + (state.margin.get(earnCoin) ?? 0) - state.withdrawn;
    },
    openOrders: () => (state.closedPrice === undefined ? (state.ladder?.openOrders() ?? []) : []),
    pairs: () => state.ladder?.pairs ?? [],
    data: (view) => gridRecord(terms, state, books, loan, view),
    loan,
    ...gridTransfers(terms, state, books),
  };
}

function openPosition(terms: GridTerms, state: GridState, books: Books, moment: Moment): void {
  const { base, quote, levels, isFuture } = terms;
  const price = moment.price(base, quote);
  const isLong = terms.trend === 'long';
  const volume = terms.per_volume || roundedDown(volumeFor(levels, price, terms.budget(price)), 8);
  const gap = gapAt(levels, price);
  // Only a futures account can hold less than nothing of a coin.
  const wanted = isFuture && !isLong ? -gap : unitNeeds(levels, gap).base;
  const before = books.held(base);
  tradeTowards(books, terms, wanted * volume + terms.pledgedBase, moment, 'virtual_open');
  state.openPrice = price;
  state.openAmount = books.held(base) - before;
  state.openCost = state.openAmount * price;
  state.volume = volume;
  state.ladder = setLadder({
    books,
    base,
    quote,
    levelAt: (index) => levels[index],
    volumeAt: () => volume,
    startGap: gap,
    depth: levels.length,
    opener: isLong ? 'buy' : 'sell',
    firstTrades: 'virtual_open',
    openPrice: price,
    openedAt: moment.now,
  });
}

function opening(
  terms: GridTerms,
  state: GridState,
  books: Books,
  loan: RunningLoan | undefined,
): Step[] {
  const { base, quote, open_position_buy_limit: highest, open_position_sell_limit: lowest } = terms;
  const trigger: Step = {
    name: 'condition_lock',
    until: ({ price }) =>
      hasReached(price(base, quote), state.condition ?? 0, state.conditionDirection),
    work(moment) {
      state.triggeredAt = moment.now;
    },
  };
  const open: Step = {
    name: 'open_position',
    until({ price }) {
      const current = price(base, quote);
      return current <= (highest ?? current) && current >= (lowest ?? current);
    },
    work: (moment) => openPosition(terms, state, books, moment),
  };
  const wait = terms.condition === undefined ? [] : [trigger];
  if (terms.isFuture) {
    const [validate, check] = [{ name: 'validate_grid' }, { name: 'check_position' }];
    return [{ name: 'prepare' }, ...wait, validate, open, check, { name: 'init_grid' }];
  }
  return [
    { name: 'prepare' },
    { name: 'lock_currency' },
    ...wait,
    ...(loan ? [{ name: 'assets_allocation', work: loan.take }] : []),
    { name: 'fee_allocation' },
    open,
    { name: 'init_grid' },
  ];
}

function closing(
  terms: GridTerms,
  state: GridState,
  books: Books,
  account: Account,
  loan: RunningLoan | undefined,
  convert: boolean,
): Step[] {
  const destroy: Step = {
    name: 'destroy_grid',
    work({ price }) {
      state.closedPrice = price(terms.base, terms.quote);
    },
  };
  const sell: Step = {
    name: 'close_position',
    work: (moment) => convertInto(books, terms.earn_coin, terms, moment),
  };
  if (terms.isFuture) {
    const leave: Step = {
      name: 'clean_up',
      work: (moment) => leavePosition(books, account, terms, moment),
    };
    return [{ name: 'pre-cancel' }, destroy, ...(convert ? [sell] : []), leave];
  }
  const repay: Step = {
    name: 'assets_deallocation',
    work(moment) {
      if (!loan?.borrowed()) return;
      payBack(books, loan.coin, terms, moment);
      loan.repaid(moment);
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
  terms: GridTerms,
  state: GridState,
  books: Books,
  moment: Moment,
): Ending | undefined {
  const { base, quote, trend } = terms;
  const { profitStop, lossStop } = state;
  const price = moment.price(base, quote);
  const danger = dangerOf(terms, state, books);
  if (danger && hasReached(price, danger.price, danger.direction)) {
    return { reason: 'force_liquidation', convert: true };
  }
  const gain = trend === 'long' ? 1 : -1;
  if (profitStop && hasReached(price, profitStop, gain)) {
    return { reason: 'profit_stop', convert: true };
  }
  if (lossStop && hasReached(price, lossStop, -gain)) return { reason: 'loss_stop', convert: true };
  return undefined;
}
