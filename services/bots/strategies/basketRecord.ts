import { decimalText } from '../../core/amounts';
import type { ClientClock } from '../strategy';
import type { Basket, BasketCoin, BasketTrade } from './basket';
import type { RebalanceRule } from './basketParams';

export interface BasketChange {
  readonly type:
    | 'rebalance'
    | 'adjust_investment_in'
    | 'adjust_investment_out'
    | 'update_portfolio';
  readonly time: number;
  /** The amount of quote coins that the user added or withdrew with this change. */
  readonly moved: number | undefined;
  readonly trades: readonly BasketTrade[];
}

export interface BasketState extends Basket {
  coins: readonly BasketCoin[];
  rule: RebalanceRule;
  investment: number;
  name: string | null;
  balancedAt: number;
  /** The profit of all sales in rebalances, compared with the coins' opening prices. */
  profit: number;
  readonly changes: BasketChange[];
  /** What the basket held before each change of its portfolio. */
  readonly snapshots: {
    readonly time: number;
    readonly coins: readonly (BasketCoin & { readonly amount: number })[];
    readonly quoteAmount: number;
  }[];
}

/**
 * The quote coins beside the portfolio. When the quote coin itself is in the portfolio, there are
 * none: clients add these amounts up.
 */
export const spareQuote = ({ coins, quote, ledger }: Basket): number =>
  coins.some(({ base }) => base === quote) ? 0 : ledger.held(quote);

export function basketRecord(state: BasketState, subType: string, clock: ClientClock) {
  const { rule, balancedAt, changes, coins, ledger } = state;
  const isPeriodic = rule.rebalance_enabled && rule.rebalance_trigger_type === 'periodic';
  const interval = isPeriodic ? (rule.rebalance_param ?? 0) : 0;
  return {
    kv_order_sub_type: subType,
    quote_total_investment: decimalText(state.investment),
    init_quote_amount: decimalText(state.investment),
    current_quote_amount: decimalText(spareQuote(state)),
    closed_quote_amount: decimalText(spareQuote(state)),
    rebalance_record_count: changes.filter(({ type }) => type === 'rebalance').length,
    profit: decimalText(state.profit),
    user_order_name: state.name,
    rebalance_enabled: rule.rebalance_enabled,
    rebalance_trigger_type: rule.rebalance_trigger_type ?? null,
    rebalance_param: rule.rebalance_param === undefined ? null : decimalText(rule.rebalance_param),
    rebalance_interval: interval,
    next_rebalance_time:
      interval && balancedAt ? clock.clientTime(balancedAt) + interval * 1000 : null,
    portfolio: coins.map((coin) => ({
      kv_order_id: ledger.botId,
      base: coin.base,
      percent: decimalText(coin.percent),
      open_price: decimalText(coin.openPrice),
      init_price: decimalText(coin.openPrice),
      init_base_amount: decimalText(coin.openAmount),
      closed_price: decimalText(coin.closedPrice),
      closed_base_amount: decimalText(coin.closedPrice ? ledger.held(coin.base) : 0),
      current_base_amount: decimalText(ledger.held(coin.base)),
      // A missing trigger price must be sent as null: clients treat a missing field as a trigger
      // price that is set.
      condition: coin.condition === undefined ? null : decimalText(coin.condition),
      condition_direction: coin.condition === undefined ? null : coin.direction,
      trigger_time: coin.triggeredAt === undefined ? null : clock.clientTime(coin.triggeredAt),
      is_deleted: coin.isDeleted,
    })),
  };
}

/** The changes of the basket as clients receive them, the newest first. */
export const changeRecords = ({ changes, ledger }: BasketState, { clientTime }: ClientClock) =>
  changes
    .map(({ type, time, moved, trades }, index) => ({
      rebalance_record_id: `${ledger.botId}-${index + 1}`,
      create_time: clientTime(time),
      status: trades.length > 0 ? 'done' : 'skipped',
      type,
      adjust_investment_amount: moved === undefined ? null : decimalText(moved),
      adjust_investment_nominal_amount: moved === undefined ? null : decimalText(moved),
      detail: trades.map(({ base, side, amount, price }) => ({
        rebalance_record_id: `${ledger.botId}-${index + 1}`,
        base,
        side,
        amount: decimalText(amount),
        average: decimalText(price),
      })),
    }))
    .reverse();

export const snapshotRecords = (
  { snapshots, ledger, quote }: BasketState,
  { clientTime }: ClientClock,
) =>
  snapshots
    .map(({ time, coins, quoteAmount }, index) => ({
      snapshot_id: `${ledger.botId}-${index + 1}`,
      create_time: clientTime(time),
      quote,
      current_quote_amount: decimalText(quoteAmount),
      portfolio: coins.map((coin) => ({
        snapshot_id: `${ledger.botId}-${index + 1}`,
        base: coin.base,
        percent: decimalText(coin.percent),
        price: decimalText(coin.openPrice),
        current_base_amount: decimalText(coin.amount),
        is_deleted: coin.isDeleted,
      })),
    }))
    .reverse();
