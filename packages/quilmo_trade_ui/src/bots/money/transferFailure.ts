import { type ExchangeOrder, isAnswerLost, type TransferRequest } from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { DeviceEventEmitter } from 'react-native';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import { shieldTaps } from '../../kit/widgets/ClosingShield';
import { refreshOrderInfoFromRouteSwitch } from '../types/orderCardEnums';

type Failure = Parameters<typeof ParseErrorUtils.getTransferErrorMessage>[1];

/** How the service refuses a transfer of margin, or of other money, while another one is under way. */
const TRANSFER_PENDING_CODES: readonly unknown[] = [-14, -20002];

/**
 * Has the screens of a bot fetch it again when another transfer was under way. That may have been
 * the same one: a browser sends a request twice when its connection breaks.
 */
export const refreshAfterPendingTransfer = (
  { id: orderId, orderType }: ExchangeOrder,
  failure: { code?: unknown } | undefined,
): void => {
  if (TRANSFER_PENDING_CODES.includes(failure?.code)) {
    DeviceEventEmitter.emit(refreshOrderInfoFromRouteSwitch, { orderId, orderType });
  }
};

/**
 * Says why money hasn't moved, or that nobody can say whether it has. A further quick tap on the
 * button would put a complaint of its own over the message.
 */
export const toastTransferFailure = (
  order: ExchangeOrder,
  { type, direction }: TransferRequest,
  failure: Failure,
  $st: Str,
): void => {
  shieldTaps();
  refreshAfterPendingTransfer(order, failure);
  if (isAnswerLost(failure)) toastAnswerLost($st('transfer_answer_lost'));
  else toast(ParseErrorUtils.getTransferErrorMessage(type, failure, $st, direction));
};
