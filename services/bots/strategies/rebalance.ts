import { tidy } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import { filledText, record } from '../../core/shapes';
import type { BotLedger, MarketSnapshot } from '../ledger';
import { refusal } from '../refusals';
import type { Draft, DraftRequest, Step, Strategy } from '../strategy';
import { type BasketCoin, balanceBasket, basketValue, largestDrift } from './basket';
import { type BasketParams, readBasketParams, readPortfolio, readRule } from './basketParams';
import {
  type BasketChange,
  type BasketState,
  basketRecord,
  changeRecords,
  snapshotRecords,
} from './basketRecord';
import { hasReached } from './trading';

/** A basket of coins with fixed shares, which the bot restores by the clock or by their drift. */
export function draftRebalance({ quote, data, snapshot }: DraftRequest): Draft {
  const params = readBasketParams(data);
  expectPrices(params.portfolio, quote, snapshot);
  return {
    initialFunds: { [quote]: params.quote_total_investment },
    start: (ledger) => runRebalance(params, quote, ledger),
  };
}

function expectPrices(
  coins: readonly BasketCoin[],
  quote: string,
  { price }: MarketSnapshot,
): void {
  const unknown = coins.find(({ base }) => !price(base, quote));
  if (unknown) refuse(refusal.unlistedPair, `there is no price of ${unknown.base}`);
}

function balance(
  state: BasketState,
  quote: string,
  ledger: BotLedger,
  snapshot: MarketSnapshot,
  { type, moved }: Pick<BasketChange, 'type' | 'moved'>,
): void {
  const leaving = type === 'adjust_investment_out' ? (moved ?? 0) : 0;
  const whole = basketValue(ledger, state.coins, quote, snapshot) - leaving;
  const trades = balanceBasket(ledger, state.coins, quote, whole, snapshot);
  state.changes.push({ type, time: snapshot.now, moved, trades });
  state.balancedAt = snapshot.now;
  if (type !== 'rebalance') return;
  for (const { side, base, price, amount } of trades) {
    const bought = state.coins.find((coin) => coin.base === base)?.openPrice ?? price;
    if (side === 'sell') state.profit = tidy(state.profit + (price - bought) * amount);
  }
}

function isDue(
  { rule, coins, balancedAt }: BasketState,
  quote: string,
  ledger: BotLedger,
  snapshot: MarketSnapshot,
) {
  const { rebalance_enabled, rebalance_trigger_type, rebalance_param = 0 } = rule;
  if (!rebalance_enabled || rebalance_param <= 0) return false;
  return rebalance_trigger_type === 'periodic'
    ? snapshot.now - balancedAt >= rebalance_param * 1000
    : largestDrift(ledger, coins, quote, snapshot) >= rebalance_param;
}

function opening(state: BasketState, quote: string, ledger: BotLedger): Step[] {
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
    work(snapshot) {
      const whole = basketValue(ledger, state.coins, quote, snapshot);
      balanceBasket(ledger, state.coins, quote, whole, snapshot);
      for (const coin of state.coins) {
        coin.openPrice = snapshot.price(coin.base, quote);
        coin.openAmount = ledger.held(coin.base);
      }
      state.balancedAt = snapshot.now;
    },
  };
  const waits = state.coins.some(({ condition }) => condition !== undefined);
  const start = [{ name: 'prepare' }, { name: 'lock_currency' }];
  return [...start, ...(waits ? [trigger] : []), { name: 'assets_allocation' }, open];
}

function closing(state: BasketState, quote: string, ledger: BotLedger, convert: boolean): Step[] {
  const destroy: Step = {
    name: 'destroy_strategy',
    work({ price }) {
      for (const coin of state.coins) coin.closedPrice = price(coin.base, quote);
    },
  };
  const sell: Step = {
    name: 'close_position',
    work(snapshot) {
      balanceBasket(ledger, state.coins, quote, 0, snapshot);
    },
  };
  const end = { name: 'unlock_currency' };
  return [{ name: 'pre-cancel' }, destroy, ...(convert ? [sell] : []), end];
}

function runRebalance(params: BasketParams, quote: string, ledger: BotLedger): Strategy {
  const state: BasketState = {
    coins: params.portfolio,
    rule: params,
    investment: params.quote_total_investment,
    name: null,
    balancedAt: 0,
    profit: 0,
    changes: [],
    snapshots: [],
  };

  return {
    earnCoin: quote,
    opening: opening(state, quote, ledger),
    closing: (convert) => closing(state, quote, ledger, convert),
    run(snapshot) {
      if (isDue(state, quote, ledger, snapshot)) {
        balance(state, quote, ledger, snapshot, { type: 'rebalance', moved: undefined });
      }
      return undefined;
    },
    invested: () => state.investment,
    openOrders: () => [],
    data: (clock) => basketRecord(state, params.kv_order_sub_type, ledger, quote, clock),
    lists: {
      rebalance_records: (clock) => changeRecords(state, ledger.botId, clock),
      snapshots: (clock) => snapshotRecords(state, ledger.botId, quote, clock),
    },

    checkTransfer({ type, coin }) {
      if (type !== 'investment' || coin !== quote) {
        refuse(refusalCode.malformed, `only an investment in ${quote} can move`);
      }
    },
    applyTransfer({ direction, amount: moved }, snapshot) {
      state.investment = tidy(state.investment + (direction === 'in' ? moved : -moved));
      balance(state, quote, ledger, snapshot, { type: `adjust_investment_${direction}`, moved });
    },

    changes: {
      rename(body) {
        state.name = record({ user_order_name: filledText })(body, 'body').user_order_name;
        return { user_order_name: state.name };
      },
      update_rebalance_param(body) {
        state.rule = { ...state.rule, ...readRule(body, 'body') };
      },
      update_portfolio(body, snapshot) {
        const { portfolio } = record({ portfolio: readPortfolio })(body, 'body');
        expectPrices(portfolio, quote, snapshot);
        const kept = new Set(portfolio.map(({ base }) => base));
        const gone = state.coins.filter(({ base }) => !kept.has(base));
        state.snapshots.push({
          time: snapshot.now,
          coins: state.coins,
          quoteAmount: ledger.held(quote),
        });
        for (const coin of portfolio) coin.openPrice = snapshot.price(coin.base, quote);
        state.coins = [...portfolio, ...gone.map((coin) => ({ ...coin, isDeleted: true }))];
        balance(state, quote, ledger, snapshot, { type: 'update_portfolio', moved: undefined });
      },
    },
  };
}
