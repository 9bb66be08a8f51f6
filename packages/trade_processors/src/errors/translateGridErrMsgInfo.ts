/*
 * Translates the name of a running bot's error into a message about its pair. The lists of names
 * and the single pairs below are merged into one map when the module loads, and each call is one
 * lookup in it followed by one translation. Names are matched exactly, including upper and lower
 * case. A new error whose id follows one of the two naming patterns belongs in the matching list;
 * others need a pair of their own in the map.
 */
import type { Str } from '@kestrelvane/ui_base';

/**
 * Shown for names that the map lacks. The unknown name itself is not passed on, so the user can't
 * see which error it was.
 */
const UNKNOWN_ERROR = 'grid_err_error_manual';

/** Errors of running bots whose message id is `grid_err_` followed by the error's name. */
const GRID_ERRORS = [
  'error_balance_not_enough_quote',
  'error_balance_not_enough_base',
  'error_balance_not_enough_both_side',
  'error_in_get_balance',
  'error_in_place_grid_balance_order',
  'error_in_wait_sell_grid_balance',
  'error_in_grid_stop_loss',
  'error_in_cancel_orders',
  'error_in_place_grid_orders',
  'error_in_wait_order_done',
  'error_none_balances_got',
  'error_got_none_check_grids',
  'error_not_found_cross_order',
  'error_got_none_cb_info',
  'error_got_unknown_cb_action',
  'error_add_not_balanced_monitor_error',
  'error_add_balanced_monitor_error',
  'error_stop_in_loss',
  'error_balance_not_enough_in_run_time',
  'error_got_unknown_order_id',
];

/** Errors of running bots whose name is also their message id. */
const NAMED_ERRORS = [
  'not_enough_balance',
  'invalid_api_key',
  'per_volume_hit_amount_min',
  'cannot_reach_limit_open_price',
  'no_orderbook',
  'invalid_margin_type',
  'invalid_position_side',
  'position_not_matched',
  'leverage_not_matched',
  'has_position_before_open',
  'has_open_orders_before_open',
  'not_managed_exchange_order',
  'grid_profit_rate_less_than_fee_rate',
  'exchange_order_canceled_by_user',
  'error_in_get_my_trades',
  'Error_insufficient_base_amount',
  'Error_insufficient_quote_amount',
  'Error_failed_to_lock_amount',
  'Error_failed_to_create_strategy',
  'Error_failed_to_clear_strategy',
  'Error_failed_to_allocate_strategy',
  'Error_failed_to_unlock_amount',
  'Error_invalid_rpc_response',
];

/**
 * Message ids by the name of a running bot's error. Older and newer versions of the service have
 * different names for the same error.
 */
const MESSAGE_IDS: ReadonlyMap<string, string> = new Map([
  ...GRID_ERRORS.map((name) => [name, `grid_err_${name}`] as const),
  ...NAMED_ERRORS.map((name) => [name, name] as const),
  ['Error_to_get_balance', 'grid_err_error_in_get_balance'],
  ['AUTHENTICATION_ERROR', 'invalid_api_key'],
  ['ORDER_BOOK_INVALID', 'no_orderbook'],
  ['Error_exchange_order_canceled', 'exchange_order_canceled_by_user'],
  ['Error_to_get_order', 'error_in_get_my_trades'],
  ['CREATE_STRATEGY_FAILED', 'Error_failed_to_create_strategy'],
  ['STRATEGY_ALLOCATE_FAILED', 'Error_failed_to_allocate_strategy'],
  ['RPC_ERROR', 'Error_invalid_rpc_response'],
  ['Error_to_create_buy_order', 'error_to_create_buy_order'],
  ['Error_to_create_sell_order', 'error_to_create_sell_order'],
  ['loss_stop', 'grid_pro_loss_stop'],
  ['profit_stop', 'grid_pro_profit_stop'],
  ['error', 'gridPro_err_error'],
  ['force_liquidation', 'gridPro_err_force_liquidation'],
  ['INSUFFICIENT_FUNDS', 'INSUFFICIENT_FUNDS_ERROR'],
  ['BAD_BALANCE_ORDER', 'ERROR_BAD_BALANCE_ORDER'],
  ['OUT_OF_BOUNDS_ERROR', 'ERROR_OUT_OF_BOUNDS_ERROR'],
  ['error_in_create_order', 'ERROR_CREATE_EXCHANGE_ORDER_FAILED'],
  ['CREATE_EXCHANGE_ORDER_FAILED', 'ERROR_CREATE_EXCHANGE_ORDER_FAILED'],
  ['CANCEL_EXCHANGE_ORDER_FAILED', 'ERROR_CANCEL_EXCHANGE_ORDER_FAILED'],
  ['EXCHANGE_ORDER_STATUS_ERROR', 'ERROR_EXCHANGE_ORDER_STATUS_ERROR'],
  ['ADJUST_ORDER_FAILED', 'ERROR_ADJUST_ORDER_FAILED'],
  ['admin_cancel', 'Error_admin_cancel'],
  ['transfer_error', 'Error_transfer_error'],
  ['auto_close', 'fsa_order_auto_close'],
  ['invalid_argument', 'Error_invalid_argument'],
  ['not_enough_loan_market', 'error_not_enough_loan_market'],
  ['no_position', 'fsa_error_no_position'],
]);

/**
 * The coins go to every message, whether or not its text has a place for them, so callers needn't
 * know which errors mention the pair. For example, "error_in_get_balance" and
 * "Error_to_get_balance" both give `grid_err_error_in_get_balance`, and "RPC_ERROR" gives
 * `Error_invalid_rpc_response`. A name such as "Rpc_Error" would not match and gives the
 * unknown-error message.
 */
export const translateGridErrMsgInfo = (
  name: string,
  base: string,
  quote: string,
  $st: Str,
): string => $st(MESSAGE_IDS.get(name) ?? UNKNOWN_ERROR, { base, quote });
