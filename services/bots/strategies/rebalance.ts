import { tidy } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import { filledText, record } from '../../core/shapes';
import type { Books, Moment } from '../books';
import { refusal } from '../refusals';
import type { Draft, DraftRequest, Step, Strategy } from '../strategy';
import { type BasketCoin, balanceBasket, basketValue, largestDrift } from './basket';
import {
  type BasketChange,
  type BasketState,
  basketRecord,
  shownChanges,
  shownSnapshots,
} from './basketRecord';
import { type BasketTerms, readBasketTerms, readPortfolio, readRule } from './basketTerms';
import { hasReached } from './trading';

/** A basket of coins with fixed shares, which the bot restores by the clock or by their drift. */
export function draftRebalance({ quote, data, moment }: DraftRequest): Draft {
  const terms = readBasketTerms(data);
  expectPrices(terms.portfolio, quote, moment);
  return {
    stakes: { [quote]: terms.quote_total_investment },
    found: (books) => runRebalance(terms, quote, books),
  };
}

function expectPrices(coins: readonly BasketCoin[], quote: string, { price }: Moment): void {
  const unknown = coins.find(({ base }) => !price(base, quote));
  if (unknown) refuse(refusal.unlistedPair, `there is no price of ${unknown.base}`);
}

function balance(
  state: BasketState,
  quote: string,
  books: Books,
  moment: Moment,
  { type, moved }: Pick<BasketChange, 'type' | 'moved'>,
): void {
  const leaving = type === 'adjust_investment_out' ? (moved ?? 0) : 0;
  const whole = basketValue(books, state.coins, quote, moment) - leaving;
  const trades = balanceBasket(books, state.coins, quote, whole, moment);
  state.changes.push({ type, time: moment.now, moved, trades });
  state.balancedAt = moment.now;
  if (type !== 'rebalance') return;
  for (const { side, base, price, amount } of trades) {
    const bought = state.coins.find((coin) => coin.base === base)?.openPrice ?? price;
    if (side === 'sell') state.profit = tidy(state.profit + (price - bought) * amount);
  }
}

function isDue(
  { rule, coins, balancedAt }: BasketState,
  quote: string,
  books: Books,
  moment: Moment,
) {
  const { rebalance_enabled, rebalance_trigger_type, rebalance_param = 0 } = rule;
  if (!rebalance_enabled || rebalance_param <= 0) return false;
  return rebalance_trigger_type === 'periodic'
    ? moment.now - balancedAt >= rebalance_param * 1000
    : largestDrift(books, coins, quote, moment) >= rebalance_param;
}

function opening(state: BasketState, quote: string, books: Books): Step[] {
  const trigger: Step = {
    name: 'condition_lock',
    until({ now, price }) {
      const reached = state.coins.filter(
        ({ base, condition, direction }) =>
          condition !== undefined && hasReached(price(base, quote), condition, direction),
      );
      for (const coin of reached) coin.triggeredAt = now;
      return reached.length > 0;
    },
  };
  const open: Step = {
    name: 'open_position',
    work(moment) {
      const whole = basketValue(books, state.coins, quote, moment);
      balanceBasket(books, state.coins, quote, whole, moment);
      for (const coin of state.coins) {
        coin.openPrice = moment.price(coin.base, quote);
        coin.openAmount = books.held(coin.base);
      }
      state.balancedAt = moment.now;
    },
  };
  const waits = state.coins.some(({ condition }) => condition !== undefined);
  const start = [{ name: 'prepare' }, { name: 'lock_currency' }];
  return [...start, ...(waits ? [trigger] : []), { name: 'assets_allocation' }, open];
}

function closing(state: BasketState, quote: string, books: Books, convert: boolean): Step[] {
  const destroy: Step = {
    name: 'destroy_strategy',
    work({ price }) {
      for (const coin of state.coins) coin.closedPrice = price(coin.base, quote);
    },
  };
  const sell: Step = {
    name: 'close_position',
    work(moment) {
      balanceBasket(books, state.coins, quote, 0, moment);
    },
  };
  const end = { name: 'unlock_currency' };
  return [{ name: 'pre-cancel' }, destroy, ...(convert ? [sell] : []), end];
}

function runRebalance(terms: BasketTerms, quote: string, books: Books): Strategy {
  const state: BasketState = {
    coins: terms.portfolio,
    rule: terms,
    investment: terms.quote_total_investment,
    name: null,
    balancedAt: 0,
    profit: 0,
    changes: [],
    snapshots: [],
  };

  return {
    earnCoin: quote,
    opening: opening(state, quote, books),
    closing: (convert) => closing(state, quote, books, convert),
    run(moment) {
      if (isDue(state, quote, books, moment)) {
        balance(state, quote, books, moment, { type: 'rebalance', moved: undefined });
      }
      return undefined;
    },
    invested: () => state.investment,
    openOrders: () => [],
    data: (view) => basketRecord(state, terms.kv_order_sub_type, books, quote, view),
    lists: {
      rebalance_records: (view) => shownChanges(state, books.botId, view),
      snapshots: (view) => shownSnapshots(state, books.botId, quote, view),
    },

    checkTransfer({ type, coin }) {
      if (type !== 'investment' || coin !== quote) {
        refuse(refusalCode.malformed, `only an investment in ${quote} can move`);
      }
    },
    transferred({ direction, amount: moved }, moment) {
      state.investment = tidy(state.investment + (direction === 'in' ? moved : -moved));
      balance(state, quote, books, moment, { type: `adjust_investment_${direction}`, moved });
    },

    changes: {
      rename(body) {
        state.name = record({ user_order_name: filledText })(body, 'body').user_order_name;
        return { user_order_name: state.name };
      },
      update_rebalance_param(body) {
        state.rule = { ...state.rule, ...readRule(body, 'body') };
      },
      update_portfolio(body, moment) {
        const { portfolio } = record({ portfolio: readPortfolio })(body, 'body');
        expectPrices(portfolio, quote, moment);
        const kept = new Set(portfolio.map(({ base }) => base));
        const gone = state.coins.filter(({ base }) => !kept.has(base));
        state.snapshots.push({
          time: moment.now,
          coins: state.coins,
          quoteAmount: books.held(quote),
        });
        for (const coin of portfolio) coin.openPrice = moment.price(coin.base, quote);
        state.coins = [...portfolio, ...gone.map((coin) => ({ ...coin, isDeleted: true }))];
        balance(state, quote, books, moment, { type: 'update_portfolio', moved: undefined });
      },
    },
  };
}
