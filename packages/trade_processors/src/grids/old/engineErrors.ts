/*
 * Translates the error names of the service into texts for the user. The table gives a message id
 * for a name, and `str` turns the id into a text with the names of both coins. Some names share an
 * id, so the text doesn't always reveal which error occurred: four of them lead to
 * `grid_err_error_in_wait_order_done`, for example.
 */
import type { Str } from '@kestrelvane/ui_base';

/**
 * Message ids by the error that the service names when it can't create a grid bot of the first
 * generation.
 */
const messageIds: Readonly<Record<string, string>> = {
  error_row_is_not_illegal: 'trade_error_grid_count_range_error',
  error_per_volume_hit_amount_min: 'trade_error_per_volume_hit_amount_min',
  error_interval_price_too_small: 'trade_error_grid_price_too_small',
  error_grid_price_hit_price_min: 'trade_error_grid_price_hit_price_min',
  error_grid_cost_hit_cost_min: 'trade_error_grid_cost_hit_cost_min',
  error_init_grids_error: 'trade_grid_error_unknown',
  error_duplicate_grid: 'trade_error_duplicate_grid',
  error_price_is_too_broad: 'trade_error_grid_price_hit_price_min',
  error_exchange_busy: 'trade_error_grid_exchange_busy',
  error_sign_failed: 'trade_grid_error_sign_failed',
  error_price_is_too_high: 'trade_grid_error_price_too_high',
  error_price_is_too_low: 'trade_error_grid_price_too_small',
  error_balance_not_enough_both_side: 'trade_error_balance_not_enough',
  error_balance_not_enough_quote: 'grid_err_error_balance_not_enough_quote',
  error_balance_not_enough_base: 'grid_err_error_balance_not_enough_base',
  error_in_get_balance: 'grid_err_error_in_get_balance',
  error_in_place_grid_balance_order: 'grid_err_error_balance_not_enough_both_side',
  error_in_wait_sell_grid_balance: 'grid_err_error_in_wait_sell_grid_balance',
  error_in_grid_stop_loss: 'grid_err_error_in_grid_stop_loss',
  error_in_cancel_orders: 'grid_err_error_in_cancel_orders',
  error_in_place_grid_orders: 'grid_err_error_in_place_grid_orders',
  error_in_wait_order_done: 'grid_err_error_in_wait_order_done',
  error_none_balances_got: 'grid_err_error_in_get_balance',
  error_got_none_check_grids: 'grid_err_error_in_wait_order_done',
  error_not_found_cross_order: 'grid_err_error_in_wait_order_done',
  error_got_none_cb_info: 'grid_err_error_in_wait_order_done',
  error_got_unknown_cb_action: 'grid_err_error_got_unknown_cb_action',
  error_add_not_balanced_monitor_error: 'grid_err_error_add_not_balanced_monitor_error',
  error_add_balanced_monitor_error: 'grid_err_error_add_balanced_monitor_error',
  error_stop_in_loss: 'grid_err_error_stop_in_loss',
  error_balance_not_enough_in_run_time: 'grid_err_error_balance_not_enough_in_run_time',
  error_got_unknown_order_id: 'grid_err_error_got_unknown_order_id',
};

/**
 * The user's message for an error that the service names. The name of an unknown error is returned
 * unchanged.
 */
export function transRequireBalanceErrMsg(
  errorName: string,
  baseDisplay: string,
  quote: string,
  str: Str,
): string {
  // The name comes from outside, so only the table's own keys may count. A plain lookup of
  // "constructor" would find the function that every object literal inherits, and pass it to `str`
  // as a message id.
  const messageId = Object.hasOwn(messageIds, errorName) ? messageIds[errorName] : undefined;
  // Both coins are passed with every id, so the table needn't record which texts mention them. An
  // empty name has no entry and comes back as "", which is why `processCheckGridBalanceResult`
  // handles that case before it calls this function.
  return messageId ? str(messageId, { base: baseDisplay, quote }) : errorName;
}
