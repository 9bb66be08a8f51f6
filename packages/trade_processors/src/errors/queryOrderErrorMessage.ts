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
 * The reasons for the end of an infinity grid. Without a reason, the user has stopped the bot: its
 * service gives none then.
 */
const INFINITY_REASONS: ReasonIds = new Map<string | undefined, string>([
  ...USER_REASONS,
  [undefined, 'order_msg_user_cancel'],
]);

/** The reasons for a stop that each bot type's service gives; `undefined` if it gives none. */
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

/** The message id for why a bot has ended, or for a bot that is still stopping. */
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
