import {
  ExchangeOrderStatus,
  ExchangeOrderType,
  FutureOrderType,
  SmartRebalanceSubType,
} from '@kestrelvane/trade_lib';
import type { Str } from '@kestrelvane/ui_base';
import { botFacts } from './botFacts';

type MessageIds = Readonly<Partial<Record<string, string>>>;

/**
 * Names of order types that aren't bots, and of rebalance bots by type and sub type, like
 * "smart_rebalance_double_coins".
 */
const OTHER_NAMES: MessageIds = {
  [ExchangeOrderType.limit]: 'order_limit',
  [ExchangeOrderType.market]: 'order_market',
  [FutureOrderType.STOP]: 'future_stop_limit_order',
  [FutureOrderType.STOP_MARKET]: 'future_stop_market_order',
  [FutureOrderType.TAKE_PROFIT]: 'future_profit_limit_order',
  [FutureOrderType.TAKE_PROFIT_MARKET]: 'future_profit_market_order',
  [`${ExchangeOrderType.SR}_${SmartRebalanceSubType.double_coins}`]:
    'trading_double_coin_rebalance',
  [`${ExchangeOrderType.SR}_${SmartRebalanceSubType.multi_coins}`]: 'trading_multi_coin_rebalance',
};

const ORDER_STATES: MessageIds = {
  [ExchangeOrderStatus.submitted]: 'order_state_submitted',
  [ExchangeOrderStatus.canceling]: 'order_state_canceling',
  [ExchangeOrderStatus.canceled]: 'order_state_canceled',
  [ExchangeOrderStatus.closed]: 'order_state_canceled',
  [ExchangeOrderStatus.filled]: 'order_state_filled',
  [ExchangeOrderStatus.partialFilled]: 'order_state_partial_filled',
};

const RECOVERY_TIPS: MessageIds = {
  error_balance_not_enough_in_run_time: 'grid_recover_tip_balance',
  not_enough_balance: 'grid_recover_tip_balance',
  error_user_cancel_grid_order: 'bot_recover_tip_user_cancel',
  invalid_api_key: 'bot_recover_tip_invalid_api',
};

// The names come from servers. `hasOwn` keeps inherited properties like "constructor" from
// matching.
const idOf = (ids: MessageIds, name: string) => (Object.hasOwn(ids, name) ? ids[name] : undefined);

/** The name of a bot or order type; "" for a type without a name. */
export const getOrderTypeDesc = (type: string, $st: Str): string => {
  const id = botFacts(type)?.nameId ?? idOf(OTHER_NAMES, type);
  return id ? $st(id) : '';
};

export const stateToDisplayText = (state: string, $st: Str): string => {
  const id = idOf(ORDER_STATES, state);
  return id ? $st(id) : state;
};

/** Tells the owner of a stopped bot why it stopped and what is needed to recover it. */
export const getRecoverOrderTipMsg = (
  reason: string | undefined,
  _base: string,
  quote: string,
  $st: Str,
): string =>
  $st(idOf(RECOVERY_TIPS, reason ?? '') ?? 'grid_recover_tip_default', {
    quote: quote.toUpperCase(),
  });
