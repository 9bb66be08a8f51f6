/*
 * Describes the data that the service sends for grid bots, in two families. `GridData` serves the
 * newer types, and the V3 and futures grids extend it; `PairedGridData` is the base of the old
 * grid and the infinity grid. The families share some field names but not all, so code for one
 * can't simply read the other. Each field may be missing, and numbers arrive as `WireNumber`.
 */
import type { WireNumber } from '../../checks/wireValues';
import type { GRID_TREND, GRID_TYPE } from '../../enums/tradeEnums';
import type { BotData } from './botData';

/** The data that the service sends for the eight newer grid types. */
export interface GridData extends BotData {
  top?: WireNumber;
  bottom?: WireNumber;
  row?: WireNumber;
  per_volume?: WireNumber;
  /**
   * The records call this price `stop` and the next one `trailing`.
   */
  loss_stop?: WireNumber;
  profit_stop?: WireNumber;
  /**
   * Easily confused: this is the price of the bot's first trade, which the record calls
   * `openInitPrice`. The record's `initPrice` is `open_price` as a number.
   */
  init_price?: WireNumber;
  open_price?: string | null;
  grid_type?: GRID_TYPE;
  earn_coin?: string;
  trend?: GRID_TREND;
  open_action?: string;
  open_base_amount?: WireNumber;
  open_quote_amount?: WireNumber;
  base_total_investment?: WireNumber;
  quote_total_investment?: WireNumber;
  /**
   * The total amounts count for the profit: they leave out loans and added margin but include
   * withdrawn profit. `base_amount` and `quote_amount` cover everything that the bot holds.
   */
  base_total_amount?: WireNumber;
  quote_total_amount?: WireNumber;
  base_amount?: WireNumber;
  quote_amount?: WireNumber;
  /**
   * Matters once the bot has stopped: `calcGridOrderProfit` then passes 0 instead of the market
   * price.
   */
  closed_price?: WireNumber;
  /**
   * Before fees; the record keeps this value in `gridProfitOriginal`.
   */
  grid_profit?: WireNumber;
  paired_fee_in_base?: WireNumber;
  paired_fee_in_quote?: WireNumber;
  closed_exchange_order_count?: WireNumber;
  placed_exchange_order_count?: WireNumber;
  convert_into_earn_coin?: boolean | null;
  can_retry?: boolean | null;
  last_retry_time?: number | null;
  is_auto_stopped?: boolean | null;
  trx_24h?: number | null;
  exchange_order_paired_count?: number | null;
  /** The price at which the bot starts; null when it starts at once. */
  condition?: WireNumber;
  /** 1: the bot starts when the price rises to `condition`, -1: when it falls to `condition`. */
  condition_direction?: WireNumber;
  trigger_time?: number | null;
  leverage?: WireNumber;
  loan_coin?: string | null;
  loan_amount?: WireNumber;
  interest_amount?: WireNumber;
  liquidated_triggered?: boolean | null;
  liquidate_price?: WireNumber;
  liquidate_direction?: WireNumber;
  blow_up_price?: WireNumber;
  base_fee_reserve?: WireNumber;
  base_fee_remain?: WireNumber;
  quote_fee_reserve?: WireNumber;
  quote_fee_remain?: WireNumber;
  average_cost?: WireNumber;
  risk_degree?: WireNumber;
  risk_rate?: WireNumber;
  base_margin?: WireNumber;
  quote_margin?: WireNumber;
  total_fee_in_base?: WireNumber;
  total_fee_in_quote?: WireNumber;
  fee_total_investment?: WireNumber;
  grid_average_open_price?: WireNumber;
  profit_withdrawn?: WireNumber;
  open_position_buy_limit?: WireNumber;
  open_position_sell_limit?: WireNumber;
}

export interface GridV3Data extends GridData {
  base_need?: WireNumber;
  quote_need?: WireNumber;
}

/**
 * The record drops the prefix in names such as `lockedMargin` and `realizedProfit`, but keeps it
 * in `futurePosition` and `futureFeeTotal`.
 */
export interface FutureGridData extends GridData {
  future_margin_coin?: string;
  future_locked_margin?: WireNumber;
  future_locked_position?: WireNumber;
  future_position?: WireNumber;
  future_realized_profit?: WireNumber;
  future_init_margin?: WireNumber;
  future_charged_margin?: WireNumber;
  future_fee_total?: WireNumber;
  future_margin_reserve?: WireNumber;
  swap_fee_total?: WireNumber;
  future_real_init_margin?: WireNumber;
  future_real_init_margin_diff?: WireNumber;
}

/** Fields that the old grid and the infinity grid share. */
interface PairedGridData extends BotData {
  bottom?: WireNumber;
  loss_stop?: WireNumber;
  init_price?: WireNumber;
  init_base_amount?: WireNumber;
  init_quote_amount?: WireNumber;
  paired_cost?: WireNumber;
  paired_fee_in_quote?: WireNumber;
  paired_fee_refund_in_quote?: WireNumber;
  /**
   * The "pured" fields carry the second value of each figure. The oldest bots have none, so a
   * missing field doesn't mean a zero cost or profit.
   */
  pured_paired_cost?: WireNumber;
  pured_paired_fee_in_quote?: WireNumber;
  pured_paired_fee_refund_in_quote?: WireNumber;
  pured_paired_profit?: WireNumber;
  /**
   * Null has to survive the conversion, because it selects the fees that the server reports.
   * `Number(null)` would give 0, which reads as a fee rate of zero.
   */
  user_defined_fee_rate?: WireNumber;
  exchange_order_count?: WireNumber;
  closed_exchange_order_count?: WireNumber;
  /**
   * The newer grids spell this `exchange_order_paired_count`.
   */
  exchange_order_pair_count?: WireNumber;
  closed_price?: WireNumber;
  closed_quote_price?: WireNumber;
  base_amount?: WireNumber;
  quote_amount?: WireNumber;
  can_retry?: boolean | null;
  last_retry_time?: number | null;
}

export interface OldGridData extends PairedGridData {
  top?: WireNumber;
  row?: WireNumber;
  per_volume?: WireNumber;
  grid_profit?: WireNumber;
  is_auto_stopped?: boolean | null;
}

/**
 * Has no `top`, and its record has no `high` either: the grid states only a lower price.
 */
export interface InfinityGridData extends PairedGridData {
  profit?: WireNumber;
  profit_stop?: WireNumber;
  bounds?: WireNumber;
  /**
   * A fraction: 0.01 means that each grid step earns 1 %.
   */
  rate?: WireNumber;
  invest_allocate?: WireNumber;
}
