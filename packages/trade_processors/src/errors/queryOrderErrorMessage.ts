import { ExchangeOrderStatus, ExchangeOrderType } from '@kestrelvane/trade_lib';

type ReasonIds = ReadonlyMap<string | undefined, string>;

const USER_REASONS = [
  ['user_cancel', 'order_msg_user_cancel'],
  ['profit_stop', 'order_msg_profit_stop'],
  ['loss_stop', 'order_msg_loss_stop'],
  ['leveraged_token_split', 'order_canceled_by_leveraged_merge_title'],
] as const;

const GRID_REASONS: ReasonIds = new Map<string | undefined, string>([
  ...USER_REASONS,
  ['canceled', 'order_msg_user_cancel'],
  ['force_liquidation', 'future_order_liquidated'],
  ['auto_close', 'order_status_auto_close'],
  ['not_enough_loan_market', 'order_canceled_by_not_enough_loan_market'],
]);

/** The infinity grid's service names no reason when the user stops it. */
const INFINITY_REASONS: ReasonIds = new Map<string | undefined, string>([
  ...USER_REASONS,
  [undefined, 'order_msg_user_cancel'],
]);

/** The bots whose service tells why they stopped. */
const REASONS_BY_TYPE: Readonly<Partial<Record<string, ReasonIds>>> = {
  [ExchangeOrderType.gridLoan]: GRID_REASONS,
  [ExchangeOrderType.gridShort]: GRID_REASONS,
  [ExchangeOrderType.gridPro]: GRID_REASONS,
  [ExchangeOrderType.gridV3]: GRID_REASONS,
  [ExchangeOrderType.gridClassic]: GRID_REASONS,
  [ExchangeOrderType.gridLeverage]: GRID_REASONS,
  [ExchangeOrderType.gridLeverageShort]: GRID_REASONS,
  [ExchangeOrderType.gridFuture]: GRID_REASONS,
  [ExchangeOrderType.smartTrade]: GRID_REASONS,
  [ExchangeOrderType.fsa]: GRID_REASONS,
  [ExchangeOrderType.SR]: GRID_REASONS,
  [ExchangeOrderType.ig]: INFINITY_REASONS,
};

/** The message id that says how a bot has ended, or that it is about to. */
export function queryOrderErrorMessage(
  orderType: ExchangeOrderType,
  state: ExchangeOrderStatus,
  reason?: string | null,
): string {
  if (state === ExchangeOrderStatus.canceling) return 'order_status_canceling';
  if (state !== ExchangeOrderStatus.canceled) return 'order_status_traded';
  const reasons = REASONS_BY_TYPE[orderType];
  if (!reasons) return 'order_status_canceled';
  return reasons.get(reason || undefined) ?? 'order_status_error_appear';
}
