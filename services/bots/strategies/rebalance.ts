/*
 * Turns a request for a basket bot into a Draft, and then into a Strategy that trades the coins
 * back to their shares. The functions share one mutable BasketState: the opening fills in the
 * starting prices and amounts, run checks whether a rebalance is due, and transfers and portfolio
 * changes go through the same rebalance function. The opening and later rebalances set balancedAt,
 * which restarts the wait of the periodic rule. Closing notes the last prices and, on request,
 * sells the basket.
 */
import { decimalText, tidy } from '../../core/amounts';
import { refusalCode, refuse } from '../../core/reply';
import { filledText, record } from '../../core/shapes';
import type { BotLedger, MarketSnapshot } from '../ledger';
import { refusal } from '../refusals';
import type { Draft, DraftRequest, Step, Strategy } from '../strategy';
import { type BasketCoin, balanceBasket, basketValue, largestDrift } from './basket';
import {
  type BasketParams,
  readBasketParams,
  readPortfolio,
  readRebalanceRule,
} from './basketParams';
import {
  type BasketChange,
  type BasketState,
  basketRecord,
  changeRecords,
  snapshotRecords,
  spareQuote,
} from './basketRecord';
import { hasReached } from './trading';

/**
 * A bot that holds coins in fixed percentages. It restores these periodically, or when they have
 * changed too much.
 */
export function draftRebalance({ quote, data, snapshot }: DraftRequest): Draft {
  const params = readBasketParams(data);
  expectPrices(params.portfolio, quote, snapshot);
  return {
    initialFunds: { [quote]: params.quote_total_investment },
    start: (ledger) => runRebalance(params, quote, ledger),
  };
}

/** Refuses a basket with a coin that has no price. */
function expectPrices(
  coins: readonly BasketCoin[],
  quote: string,
  { price }: MarketSnapshot,
): void {
  const unknown = coins.find(({ base }) => !price(base, quote));
  if (unknown) refuse(refusal.unlistedPair, `there is no price of ${unknown.base}`);
}

function rebalance(
  state: BasketState,
  { type, moved }: Pick<BasketChange, 'type' | 'moved'>,
  snapshot: MarketSnapshot,
): void {
  // A withdrawal is still in the ledger at this point, so its amount is left out of the value to
  // spread: with a basket worth 1000 and 200 moving out, the coins are balanced to 800.
  const withdrawn = type === 'adjust_investment_out' ? (moved ?? 0) : 0;
  const trades = balanceBasket(state, basketValue(state, snapshot) - withdrawn, snapshot);
  state.changes.push({ type, time: snapshot.now, moved, trades });
  state.balancedAt = snapshot.now;
  if (type !== 'rebalance') return;
  for (const { side, base, price, amount } of trades) {
    // A sale earns the difference from the coin's opening price: 2 coins sold at 120 and opened at
    // 100 add 40. Without an opening price the trade's own price is used, which adds 0.
    const openPrice = state.coins.find((coin) => coin.base === base)?.openPrice ?? price;
    if (side === 'sell') state.profit = tidy(state.profit + (price - openPrice) * amount);
  }
}

/**
 * Decides by time or by drift. A missing or non-positive parameter switches the rule off. For
 * `periodic`, the parameter is multiplied by 1000 to match the clock, so 3600 waits for 3,600,000;
 * another trigger type compares it with the largest drift.
 */
function isRebalanceDue(state: BasketState, snapshot: MarketSnapshot): boolean {
  const { rebalance_enabled, rebalance_trigger_type, rebalance_param = 0 } = state.rule;
  if (!rebalance_enabled || rebalance_param <= 0) return false;
  return rebalance_trigger_type === 'periodic'
    ? snapshot.now - state.balancedAt >= rebalance_param * 1000
    : largestDrift(state, snapshot) >= rebalance_param;
}

function opening(state: BasketState): Step[] {
  const { quote, ledger } = state;
  const triggeredCoins = ({ price }: MarketSnapshot): BasketCoin[] =>
    state.coins.filter(
      ({ base, condition, direction }) =>
        condition !== undefined && hasReached(price(base, quote), condition, direction),
    );
  const trigger: Step = {
    name: 'condition_lock',
    until: (snapshot) => triggeredCoins(snapshot).length > 0,
    work(snapshot) {
      for (const coin of triggeredCoins(snapshot)) coin.triggeredAt = snapshot.now;
    },
  };
  const open: Step = {
    name: 'open_position',
    work(snapshot) {
      balanceBasket(state, basketValue(state, snapshot), snapshot);
      // The amounts are read after balancing, since only then does the ledger reflect the opening
      // trades.
      for (const coin of state.coins) {
        coin.openPrice = snapshot.price(coin.base, quote);
        coin.openAmount = ledger.held(coin.base);
      }
      // Without this, `balancedAt` would stay 0 and a periodic rule would be due at the first run.
      state.balancedAt = snapshot.now;
    },
  };
  // With no condition in the basket, the lock step would wait forever, as its list of triggered
  // coins stays empty.
  const hasTrigger = state.coins.some(({ condition }) => condition !== undefined);
  return [
    { name: 'prepare' },
    { name: 'lock_currency' },
    ...(hasTrigger ? [trigger] : []),
    { name: 'assets_allocation' },
    open,
  ];
}

function closing(state: BasketState, convert: boolean): Step[] {
  const destroy: Step = {
    name: 'destroy_strategy',
    work({ price }) {
      for (const coin of state.coins) coin.closedPrice = price(coin.base, state.quote);
    },
  };
  const sell: Step = {
    name: 'close_position',
    work(snapshot) {
      balanceBasket(state, 0, snapshot);
    },
  };
  return [{ name: 'pre-cancel' }, destroy, ...(convert ? [sell] : []), { name: 'unlock_currency' }];
}

function runRebalance(params: BasketParams, quote: string, ledger: BotLedger): Strategy {
  const state: BasketState = {
    ledger,
    quote,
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
    opening: opening(state),
    closing: (convert) => closing(state, convert),
    run(snapshot) {
      if (isRebalanceDue(state, snapshot)) {
        rebalance(state, { type: 'rebalance', moved: undefined }, snapshot);
      }
      return undefined;
    },
    invested: () => state.investment,
    openOrders: () => [],
    data: (clock) => basketRecord(state, params.kv_order_sub_type, clock),
    lists: {
      rebalance_records: (clock) => changeRecords(state, clock),
      snapshots: (clock) => snapshotRecords(state, clock),
    },

    checkTransfer({ type, direction, amount: requested, coin }, snapshot) {
      if (type !== 'investment' || coin !== quote) {
        refuse(refusalCode.malformed, `only an investment in ${quote} can move`);
      }
      const value = basketValue(state, snapshot);
      if (direction === 'out' && requested > value) {
        refuse(refusal.tooMuch, 'too much', { max_amount: decimalText(value) });
      }
    },
    applyTransfer({ direction, amount: moved }, snapshot) {
      state.investment = tidy(state.investment + (direction === 'in' ? moved : -moved));
      rebalance(state, { type: `adjust_investment_${direction}`, moved }, snapshot);
    },

    changes: {
      rename(body) {
        state.name = record({ user_order_name: filledText })(body, 'body').user_order_name;
        return { user_order_name: state.name };
      },
      update_rebalance_param(body) {
        // Keeps `balancedAt`, so a shorter period can make a rebalance due at the next run.
        state.rule = readRebalanceRule(body, 'body');
      },
      update_portfolio(body, snapshot) {
        const { portfolio } = record({ portfolio: readPortfolio })(body, 'body');
        // Checked before the state changes, so a refused portfolio leaves the bot as it was.
        expectPrices(portfolio, quote, snapshot);
        const bases = new Set(portfolio.map(({ base }) => base));
        const removed = state.coins.filter(({ base }) => !bases.has(base) && base !== quote);
        // The old basket is copied before it is replaced, so later changes to the coins don't
        // alter this record.
        state.snapshots.push({
          time: snapshot.now,
          coins: state.coins.map((coin) => ({ ...coin, amount: ledger.held(coin.base) })),
          quoteAmount: spareQuote(state),
        });
        // Coins that stay in the basket get a new opening price as well, so later profit is
        // measured from this change.
        for (const coin of portfolio) coin.openPrice = snapshot.price(coin.base, quote);
        // The list has to be replaced before `rebalance` runs, because that balances the coins in
        // the state. Dropped coins stay in it, marked as deleted.
        state.coins = [...portfolio, ...removed.map((coin) => ({ ...coin, isDeleted: true }))];
        rebalance(state, { type: 'update_portfolio', moved: undefined }, snapshot);
      },
    },
  };
}
