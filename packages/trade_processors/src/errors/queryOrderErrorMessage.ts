import {
  ExchangeOrderStatus,
  ExchangeOrderType,
  type GridOrderType,
  isGridOrderType,
} from '@kestrelvane/trade_lib';

type ReasonIds = ReadonlyMap<string | undefined, string>;

const USER_REASONS = [
  ['user_cancel', 'order_msg_user_cancel'],
  ['profit_stop', 'order_msg_profit_stop'],
  ['loss_stop', 'order_msg_loss_stop'],
  ['leveraged_token_split', 'order_canceled_by_leveraged_merge_title'],
] as const;

const REASONS: ReasonIds = new Map<string | undefined, string>([
  ...USER_REASONS,
  ['canceled', 'order_msg_user_cancel'],
  ['force_liquidation', 'future_order_liquidated'],
  ['auto_close', 'order_status_auto_close'],
  ['not_enough_loan_market', 'order_canceled_by_not_enough_loan_market'],
]);

/**
 * Message ids by the reason for which an infinity grid has ended. Its service gives no reason when
 * the user has stopped the bot.
 */
const INFINITY_REASONS: ReasonIds = new Map<string | undefined, string>([
  ...USER_REASONS,
  [undefined, 'order_msg_user_cancel'],
]);

/**
 * Message ids by the type of a bot and the reason for which it has ended; `undefined` for types
 * whose service gives no reasons.
 */
const REASONS_BY_TYPE: Readonly<
  Record<Exclude<ExchangeOrderType, GridOrderType>, ReasonIds | undefined>
> = {
  [ExchangeOrderType.ig]: INFINITY_REASONS,
  [ExchangeOrderType.smartTrade]: REASONS,
  [ExchangeOrderType.fsa]: REASONS,
  [ExchangeOrderType.SR]: REASONS,
  [ExchangeOrderType.cm_fsa]: undefined,
  [ExchangeOrderType.grid]: undefined,
  [ExchangeOrderType.aip]: undefined,
  [ExchangeOrderType.twap]: undefined,
  [ExchangeOrderType.stopLimit]: undefined,
  [ExchangeOrderType.SL_Pro]: undefined,
  [ExchangeOrderType.trailingStop]: undefined,
  [ExchangeOrderType.trailingBuy]: undefined,
  [ExchangeOrderType.trailingSell]: undefined,
  [ExchangeOrderType.limit]: undefined,
  [ExchangeOrderType.market]: undefined,
};

/** The id of the message that says why a bot has ended, or that it is still stopping. */
export function queryOrderErrorMessage(
  orderType: ExchangeOrderType,
  state: ExchangeOrderStatus,
  reason?: string | null,
): string {
  if (state === ExchangeOrderStatus.canceling) return 'order_status_canceling';
  if (state !== ExchangeOrderStatus.canceled) return 'order_status_traded';
  const reasons = isGridOrderType(orderType) ? REASONS : REASONS_BY_TYPE[orderType];
  if (!reasons) return 'order_status_canceled';
  return reasons.get(reason || undefined) ?? 'order_status_error_appear';
}
