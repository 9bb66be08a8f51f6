/*
 * Maps problems with an order or a bot to message ids and leaves the wording to the `str` function
 * that the caller passes in. Entries without a value take just `str`; the others also take a value
 * and hand it to the message under a fixed placeholder name. No text is looked up while the module
 * loads, so the result depends on the `str` of each call.
 */
import type { Str } from '@kestrelvane/ui_base';

/**
 * Nothing here rounds or formats a value: a number with many decimals reaches `str` unchanged.
 */
type Value = string | number;

/**
 * Fixes the message id once and asks `str` for the text on each call: `networkError(str)` runs
 * `str('network_error')`.
 */
const plain =
  (messageId: string) =>
  (str: Str): string =>
    str(messageId);

/**
 * `name` becomes the key of the message's argument, so it has to match the placeholder in the
 * translations. `lowCost(5, str)` runs `str('trade_error_low_cost', { cost: 5 })`.
 */
const withValue =
  <Name extends string>(messageId: string, name: Name) =>
  (value: Value, str: Str): string =>
    str(messageId, { [name]: value });

/** Messages for users whose inputs don't allow an order or a bot. */
export const TradeErrorConstants = {
  // Just the first part is translated. Code 7 with the message "busy" adds " code: 7. msg: busy"
  // to it as plain text.
  unknownError: (code: Value, message: string, str: Str): string =>
    `${str('trade_error_unknown')} code: ${code}. msg: ${message}`,
  priceTooHigh: withValue('trade_error_price_too_high', 'price'),
  priceTooLow: withValue('trade_error_price_too_low', 'price'),
  lowAmount: withValue('trade_error_low_amount', 'amount'),
  lowCost: withValue('trade_error_low_cost', 'cost'),
  gridBalanceOrderBuyTip: withValue('trade_grid_balance_order_buy', 'info'),
  gridBalanceOrderSellTip: withValue('trade_grid_balance_order_sell', 'info'),
  quoteNotEnough: withValue('grid_err_error_balance_not_enough_quote', 'quote'),
  baseNotEnough: withValue('grid_err_error_balance_not_enough_base', 'base'),
  igTradingRateRangeWrong: withValue('ig_trading_rate_range_error', 'min'),
  // The next two functions take `str` first, unlike the others.
  tradeCostGreaterThanLeverageAmount: (str: Str, amount: Value): string =>
    str('trade_cost_than_leverage_amount', { amount }),
  // `withValue` can't build this function, because its results expect the value before `str`.
  tradeCostGreaterThanLeveragePairLimit: (str: Str, amount: Value): string =>
    str('trade_cost_than_leverage_pair_limit', { amount }),

  networkError: plain('network_error'),
  inputPrice: plain('trade_error_input_price'),
  inputTriggerPrice: plain('trailing_stop_limit_error_input_trigger_price'),
  inputTrailingPercent: plain('trailing_stop_limit_error_input_trailing_percent'),
  inputQuantity: plain('trade_error_input_quantity'),
  inputGridCount: plain('trade_error_input_grid_count'),
  inputPriceRange: plain('trade_please_input_price_range'),
  balanceNotEnough: plain('trade_error_balance_not_enough'),
  gridHasPending: plain('grid_create_error_has_pending'),
  gridTooManyMicroOrder: plain('grid_create_error_too_many_micro_order'),
  gridTooManyRow: plain('grid_create_error_too_many_row'),
  gridTooManyOneKey: plain('grid_create_error_too_many_one_key'),
  insufficientBalance: plain('trade_create_order_insufficient_balance'),
  lessThanMinQuantity: plain('trade_create_order_less_than_min_quantity'),
  girdAmountPercentRatherThan95: plain('trade_grid_ai_percent_95'),
  gridAIParamsWrong: plain('trade_error_grid_ai_params_wrong'),
  gridLowNeedLowerThanHigh: plain('trade_error_grid_low_need_lower_than_high'),
  gridStopNeedLowerThanLow: plain('trade_error_grid_low_need_lower_than_high'),
  gridCheckPriceRange: plain('grid_param_wrong'),
  stopCannotHighThanCurrentPrice: plain('grid_stop_high_ticker'),
  gridCount99RangeError: plain('trade_error_grid_count_range_error'),
  inputGridPerVolume: plain('trade_error_input_grid_per_volume'),
  inputGridPerProfitRate: plain('trade_error_input_grid_per_profit_rate'),
  inputInvest: plain('trade_error_input_invest'),
  inputLow: plain('trade_error_input_low'),
  gridPerVolumeHitAmountMin: plain('trade_error_per_volume_hit_amount_min'),
  gridPriceTooSmall: plain('trade_error_grid_price_too_small'),
  gridPriceRangeTooLarge: plain('trade_error_grid_price_hit_price_min'),
  gridCostHitCostMin: plain('trade_error_grid_cost_hit_cost_min'),
  gridDuplicateGrid: plain('trade_error_duplicate_grid'),
  gridUnknownError: plain('trade_grid_error_unknown'),
  gridExchangeBusy: plain('trade_error_grid_exchange_busy'),
  gridSignFailed: plain('trade_grid_error_sign_failed'),
  gridPriceTooHigh: plain('trade_grid_error_price_too_high'),
  gridFutureHasSameSymbolOpeningOrder: plain('grid_future_has_same_symbol_opening_order'),
} as const;
