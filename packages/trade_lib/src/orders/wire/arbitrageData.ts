/*
 * Describes what the bot service sends for an arbitrage bot, as the counterpart of the
 * `ArbitrageOrder` record. Each field is optional, so a reader has to expect gaps. The record's
 * `totalProfit` and yearly returns have no field here and have to be derived.
 */
import type { WireNumber } from '../../checks/wireValues';
import type { FsaTaskStatus, FsaTaskType } from '../../enums/tradeEnums';
import type { BotData } from './botData';

/**
 * The data of an arbitrage bot. Bots whose futures position is margined in coins have the same
 * fields.
 */
export interface ArbitrageData extends BotData {
  leverage?: WireNumber;
  investment?: WireNumber;
  swap_exchange?: string;
  swap_base?: string;
  swap_quote?: string;
  direction?: string;
  price_diff_limit?: WireNumber;
  close_price_diff_limit?: WireNumber;
  price_ratio?: WireNumber;
  spot_open_price?: WireNumber;
  swap_open_price?: WireNumber;
  spot_position?: WireNumber;
  /**
   * Signed, as in the record: a short position is negative, so its size is the absolute value.
   */
  swap_position?: WireNumber;
  spot_fee?: WireNumber;
  swap_fee?: WireNumber;
  spot_realized_pnl?: WireNumber;
  swap_realized_pnl?: WireNumber;
  spot_withdrawn_realized_profit?: WireNumber;
  swap_withdrawn_realized_profit?: WireNumber;
  spot_withdrawn_fee?: WireNumber;
  swap_withdrawn_fee?: WireNumber;
  total_funding_fee?: WireNumber;
  funding_fee_times?: WireNumber;
  liquidate_realized_pnl?: WireNumber;
  insurance_fee?: WireNumber;
  adl_realized_pnl?: WireNumber;
  swap_init_margin?: WireNumber;
  init_price?: WireNumber;
  closed_price?: WireNumber;
  /**
   * The three averages are amounts per funding, not yearly rates.
   */
  average_1day?: WireNumber;
  average_7days?: WireNumber;
  average_30days?: WireNumber;
  liquidate_price?: WireNumber;
  auto_close_price?: WireNumber;
  /**
   * Null is possible here, but `adjustAssetsDirection` in the record allows only undefined besides
   * its two values, so a conversion must replace null. The same goes for the reason, the position
   * direction and the current task.
   */
  adjust_assets_direction?: 'in' | 'out' | null;
  adjust_assets_spot_amount?: WireNumber;
  adjust_assets_swap_amount?: WireNumber;
  adjust_position_reason?: string | null;
  adjust_position_direction?: 'open' | 'close' | null;
  adjust_position_price_diff_limit?: WireNumber;
  adjust_position_target?: WireNumber;
  adjust_position_spot_avg_price?: WireNumber;
  adjust_position_swap_avg_price?: WireNumber;
  adjust_position_spot_adjusted_amount?: WireNumber;
  adjust_position_swap_adjusted_amount?: WireNumber;
  adjust_position_spot_fee?: WireNumber;
  adjust_position_swap_fee?: WireNumber;
  /**
   * Mind the word order: grid bots send `profit_withdrawn`, and the record says `profitWithdrawn`
   * for both.
   */
  withdrawn_profit?: WireNumber;
  charged_margin?: WireNumber;
  current_task?: FsaTaskType | null;
  current_task_status?: FsaTaskStatus | null;
  insurance_deduct_total?: WireNumber;
  strategy_deduct_total?: WireNumber;
  deducted_profit?: WireNumber;
}
