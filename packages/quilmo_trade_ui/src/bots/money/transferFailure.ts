import { type ExchangeOrder, isAnswerLost, type TransferRequest } from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { Platform } from 'react-native';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import { shieldTaps } from '../../kit/presses/ClosingShield';
import { botChanged } from '../events/botEvents';

type Failure = Parameters<typeof ParseErrorUtils.getTransferErrorMessage>[1];

/**
 * The service's error codes for a transfer that it rejects because another one is pending: for
 * margin, and for other money.
 */
const MARGIN_PENDING_CODE = -14;
const TRANSFER_PENDING_CODE = -20002;

/**
 * Makes the screens of a bot fetch it again when a transfer was rejected because another one was
 * pending. Both may be the same transfer: a browser sends a request twice when its connection
 * breaks.
 */
export const refreshAfterPendingTransfer = (
  { id: orderId, orderType }: ExchangeOrder,
  failure: { code?: unknown } | undefined,
): void => {
  const code = failure?.code;
  if (code === MARGIN_PENDING_CODE || code === TRANSFER_PENDING_CODE) {
    botChanged.emit({ orderId, orderType });
  }
};

/**
 * Whether the pending transfer may be the rejected one itself, which a browser has sent twice. Then
 * the user must not be advised to try again.
 */
const isMaybeDone = ({ code }: Failure): boolean =>
  Platform.OS === 'web' && code === TRANSFER_PENDING_CODE;

/**
 * Shows why a transfer failed, or that its result is unknown. Ignores quick further taps on the
 * button, whose error would replace this message.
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
  else if (isMaybeDone(failure)) toast($st('margin_setting_error_transfer_existed'));
  else toast(ParseErrorUtils.getTransferErrorMessage(type, failure, $st, direction));
};
