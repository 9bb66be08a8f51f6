import { isAnswerLost, type TransferType } from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';

type Failure = Parameters<typeof ParseErrorUtils.getTransferErrorMessage>[1];

/** Says why money hasn't moved, or that nobody can say whether it has. */
export const toastTransferFailure = (
  type: TransferType,
  failure: Failure,
  $st: Str,
  direction: 'in' | 'out',
): void => {
  if (isAnswerLost(failure)) toastAnswerLost($st('transfer_answer_lost'));
  else toast(ParseErrorUtils.getTransferErrorMessage(type, failure, $st, direction));
};
