import { isAnswerLost, type TransferType } from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import { shieldTaps } from '../../kit/widgets/ClosingShield';

type Failure = Parameters<typeof ParseErrorUtils.getTransferErrorMessage>[1];

/**
 * Says why money hasn't moved, or that nobody can say whether it has. A further quick tap on the
 * button would put a complaint of its own over the message.
 */
export const toastTransferFailure = (
  type: TransferType,
  failure: Failure,
  $st: Str,
  direction: 'in' | 'out',
): void => {
  shieldTaps();
  if (isAnswerLost(failure)) toastAnswerLost($st('transfer_answer_lost'));
  else toast(ParseErrorUtils.getTransferErrorMessage(type, failure, $st, direction));
};
