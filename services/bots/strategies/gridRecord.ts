import { decimalOrNull, sumOf } from '../../core/amounts';
import type { BotLedger } from '../ledger';
import type { Account, ClientClock } from '../strategy';
import type { GridOrders } from './gridOrders';
import { FEE_RESERVE, type GridParams, ownInvestment } from './gridParams';
import { unitNeeds } from './levels';
import { liquidationPrice } from './liquidation';
import type { RunningLoan } from './loan';

const DAY = 86_400_000;

interface Liquidation {
  readonly price: number;
  /** The price movement that reaches the price: 1 for a rise, -1 for a fall. */
  readonly direction: 1 | -1;
}

/** The data of a grid that change while it runs. Its coins are in its `BotLedger`. */
export interface GridState {
  gridOrders: GridOrders | undefined;
  /** The amount of each order, in base coins. */
  volume: number;
  openPrice: number;
  openAmount: number;
  openCost: number;
  profitStop: number | undefined;
  lossStop: number | undefined;
  condition: number | undefined;
  conditionDirection: number;
  triggeredAt: number | undefined;
  closedPrice: number | undefined;
  /** The liquidation price at which the grid was stopped. */
  lastLiquidation: Liquidation | undefined;
  /**
   * The margin that the user has added since the start, by coin. It doesn't count as investment.
   */
  readonly margin: Map<string, number>;
  /** The profit that the user has withdrawn, in quote coins. */
  withdrawnProfit: number;
  /**
   * Added margin minus withdrawn margin and profit, in the coin that the grid earns, at the prices of
   * the transfers.
   */
  movedIn: number;
}

export interface RunningGrid {
  readonly params: GridParams;
  readonly state: GridState;
  readonly ledger: BotLedger;
  readonly account: Account;
  readonly loan: RunningLoan | undefined;
}

/**
 * The coins that belong to the grid: without its loan and the margin that the user has added, but
 * with the profit that the user has withdrawn.
 */
export function gridHoldings({ params, state, ledger }: RunningGrid) {
  const { base, quote } = params;
  const { margin, withdrawnProfit } = state;
  return {
    base: ledger.own(base) - (margin.get(base) ?? 0),
    quote: ledger.own(quote) - (margin.get(quote) ?? 0) + withdrawnProfit,
  };
}

/** The quote coins that are reserved for fees. */
export const gridReserve = ({ params, state }: RunningGrid): number =>
  ownInvestment(params, state.openPrice) * FEE_RESERVE;

/**
 * The price at which a grid is liquidated, or was when it stopped. Only grids with a loan or a
 * futures position have one.
 */
export function liquidationOf({ params, state, ledger }: RunningGrid): Liquidation | undefined {
  const { base, trend, loan, isFuture } = params;
  const { gridOrders, volume, closedPrice } = state;
  if (closedPrice !== undefined) return state.lastLiquidation;
  const canBeLiquidated = loan !== undefined || isFuture;
  if (!gridOrders || !canBeLiquidated) return undefined;
  const owesCoins = loan ? loan.coin === base : trend === 'short';
  const direction = owesCoins ? 1 : -1;
  const price = liquidationPrice(ledger, { ...params, direction, volume, gap: gridOrders.gap() });
  return price === undefined ? undefined : { price, direction };
}

/** The grid's `kv_order_data`, as clients receive it. */
export function gridRecord(
  grid: RunningGrid,
  { now, clientTime }: ClientClock,
): Record<string, unknown> {
  const { params, state, ledger, loan } = grid;
  const { base, quote, levels } = params;
  const { gridOrders, volume, openPrice } = state;
  const held = gridHoldings(grid);
  const needs = gridOrders ? unitNeeds(levels, gridOrders.gap()) : { base: 0, quote: 0 };
  const liquidation = liquidationOf(grid);
  const fees = sumOf(ledger.trades, ({ fee }) => fee);
  const reserve = gridReserve(grid);
  const pairsOfLastDay = (gridOrders?.pairs ?? []).filter(
    ({ buy, sell }) => buy && sell && Math.max(buy.placedAt, sell.placedAt) > now - DAY,
  );
  const filled = gridOrders ? ledger.trades.length : 0;
  return {
    top: decimalOrNull(params.top),
    bottom: decimalOrNull(params.bottom),
    row: params.row,
    per_volume: decimalOrNull(volume),
    grid_type: params.grid_type,
    earn_coin: params.earn_coin,
    trend: params.trend,
    loss_stop: decimalOrNull(state.lossStop),
    profit_stop: decimalOrNull(state.profitStop),
    // The price of the grid's first trade, which bought or sold coins for its start; 0 if it needed
    // none.
    init_price: decimalOrNull(state.openAmount === 0 ? 0 : openPrice),
    open_price: decimalOrNull(openPrice),
    open_action: state.openAmount < 0 ? 'sell' : 'buy',
    open_base_amount: decimalOrNull(Math.abs(state.openAmount)),
    open_quote_amount: decimalOrNull(Math.abs(state.openCost)),
    base_total_investment: decimalOrNull(params.base_total_investment),
    quote_total_investment: decimalOrNull(params.quote_total_investment),
    base_total_amount: decimalOrNull(held.base),
    quote_total_amount: decimalOrNull(held.quote),
    base_amount: decimalOrNull(ledger.held(base)),
    quote_amount: decimalOrNull(ledger.held(quote)),
    base_need: decimalOrNull(needs.base * volume),
    quote_need: decimalOrNull(needs.quote * volume),
    closed_price: decimalOrNull(state.closedPrice),
    grid_profit: decimalOrNull(gridOrders?.totals.profit ?? 0),
    paired_fee_in_quote: decimalOrNull(gridOrders?.totals.fee ?? 0),
    paired_fee_in_base: decimalOrNull((gridOrders?.totals.fee ?? 0) / openPrice),
    total_fee_in_base: '0',
    total_fee_in_quote: decimalOrNull(fees),
    fee_total_investment: decimalOrNull(reserve),
    base_fee_reserve: '0',
    base_fee_remain: '0',
    quote_fee_reserve: decimalOrNull(reserve),
    quote_fee_remain: decimalOrNull(Math.max(0, reserve - fees)),
    closed_exchange_order_count: filled,
    placed_exchange_order_count: filled + (gridOrders ? levels.length - 1 : 0),
    exchange_order_paired_count: gridOrders?.totals.pairs ?? 0,
    trx_24h: pairsOfLastDay.length,
    condition: decimalOrNull(state.condition),
    condition_direction: state.condition === undefined ? null : String(state.conditionDirection),
    trigger_time: state.triggeredAt === undefined ? null : clientTime(state.triggeredAt),
    open_position_buy_limit: decimalOrNull(params.open_position_buy_limit),
    open_position_sell_limit: decimalOrNull(params.open_position_sell_limit),
    leverage: decimalOrNull(params.leverage),
    loan_coin: loan?.coin ?? null,
    loan_amount: decimalOrNull(loan?.borrowed() ?? 0),
    interest_amount: decimalOrNull(loan?.interest() ?? 0),
    liquidated_triggered: false,
    liquidate_price: decimalOrNull(liquidation?.price ?? 0),
    liquidate_direction: liquidation?.direction ?? 0,
    blow_up_price: decimalOrNull(liquidation?.price ?? 0),
    average_cost: decimalOrNull(openPrice),
    grid_average_open_price: decimalOrNull(openPrice),
    base_margin: decimalOrNull(state.margin.get(base) ?? 0),
    quote_margin: decimalOrNull(state.margin.get(quote) ?? 0),
    profit_withdrawn: decimalOrNull(state.withdrawnProfit),
    can_retry: false,
    last_retry_time: null,
    is_auto_stopped: false,
    ...(params.isFuture ? futuresFields(grid) : {}),
  };
}

function futuresFields(grid: RunningGrid) {
  const { params, state, ledger } = grid;
  const { base, quote, quote_total_investment: investment, leverage } = params;
  const position = ledger.held(base);
  const lockedMargin = (Math.abs(position) * state.openPrice) / (leverage ?? 1);
  const reserve = gridReserve(grid);
  return {
    future_margin_coin: quote,
    future_position: decimalOrNull(position),
    future_locked_position: decimalOrNull(Math.abs(position)),
    future_locked_margin: decimalOrNull(lockedMargin),
    // The margin that is left for open orders.
    future_init_margin: decimalOrNull(Math.max(0, investment - lockedMargin - reserve)),
    future_real_init_margin: decimalOrNull(investment),
    future_real_init_margin_diff: '0',
    future_charged_margin: decimalOrNull(state.margin.get(quote) ?? 0),
    future_margin_reserve: decimalOrNull(reserve),
    future_realized_profit: decimalOrNull(state.gridOrders?.totals.profit ?? 0),
    future_fee_total: decimalOrNull(sumOf(ledger.trades, ({ fee }) => fee)),
    swap_fee_total: '0',
  };
}
