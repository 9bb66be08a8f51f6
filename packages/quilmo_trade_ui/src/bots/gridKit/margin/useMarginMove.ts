/*
 * Turns an entered amount into a margin transfer and reports the outcome in a toast. `submit`
 * checks the amount first, then starts the transfer through the guard and `withProgress`, and
 * handles three endings: success, a result with another status, and an error. The texts of both
 * directions share one state, and only a success clears the text that was sent. The limit isn't
 * worked out here: the caller passes it in with each move.
 */
import {
  ExchangeOrderType,
  getGridInnerOrder,
  isAnswerLost,
  SafeDecimal,
  TransferType,
} from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { take } from 'rxjs';
import { toast, toastAnswerLost } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useOneAtATime } from '../../../kit/hooks/useOneAtATime';
import { refreshAfterPendingTransfer } from '../../money/transferFailure';
import type { MarginSettingViewProps } from './MarginSettingViewProps';

type Direction = 'in' | 'out';

/** A transfer of margin into the bot or out of it. `available` is the largest possible amount. */
export interface MarginMove {
  direction: Direction;
  available: SafeDecimal;
}

const texts = {
  in: {
    missing: 'margin_setting_additional_not_input',
    tooMuch: 'trade_error_balance_not_enough',
    done: 'margin_setting_additional_success',
    failed: 'margin_setting_additional_failed',
  },
  out: {
    missing: 'margin_setting_reduced_not_input',
    tooMuch: 'margin_setting_reduced_margin_not_enough',
    done: 'margin_setting_reduced_success',
    failed: 'margin_setting_reduced_failed',
  },
} as const;

/**
 * The keys are numbers and a Map doesn't convert them, so a code that arrives as the string '-15'
 * isn't found and gets the general text.
 */
const refusalTexts: ReadonlyMap<unknown, string> = new Map([
  [-12, 'margin_setting_error_query_price'],
  [-13, 'margin_setting_error_order_closed'],
  [-14, 'margin_setting_error_transfer_existed'],
  [-15, 'margin_setting_error_reduced_amount'],
  [-16202, 'account_expired_relogin_content'],
]);

interface Failure {
  code?: unknown;
  message?: string | null;
}

/**
 * A known code decides the text alone, and the failure's own message is dropped. Otherwise the
 * fallback comes first, followed by the message if there is one. An undefined failure gives the
 * plain fallback.
 */
const transferFailureText = (failure: Failure | undefined, fallback: string, $st: Str): string => {
  const known = refusalTexts.get(failure?.code);
  if (known) return $st(known);
  return failure?.message ? `${$st(fallback)} ${failure.message}` : $st(fallback);
};

/**
 * Holds the amounts that the user enters, checks them and transfers the margin. Further presses are
 * ignored until the transfer has ended.
 */
export const useMarginMove = ({
  $st,
  exchangeOrder: order,
  transferMargin,
  orderKeyNotInLocal,
}: MarginSettingViewProps) => {
  const [inputs, setInputs] = useState({ in: '', out: '' });
  const guard = useOneAtATime();
  // Changes one direction and keeps the other. The updater works on the latest state, which
  // matters when a transfer ends several renders after the press that started it.
  const setInput = (direction: Direction, text: string) =>
    setInputs((before) => ({ ...before, [direction]: text }));

  /** Message id of what is wrong with the entered amount. Undefined for a valid amount. */
  const validationErrorOf = ({ direction, available }: MarginMove): string | undefined => {
    const amount = new SafeDecimal(inputs[direction]);
    // The first problem found is the one reported, so the order of these checks decides which
    // message the user sees.
    if (amount.lessThanOrEqualTo(0)) return texts[direction].missing;
    // Without the API key, the balance is unknown. Say that the key is missing, not that the
    // balance is too low.
    if (orderKeyNotInLocal) return 'gird_future_margin_key_not_in_local';
    // An amount equal to the limit passes, so the user can move all that is available.
    if (amount.greaterThan(available)) return texts[direction].tooMuch;
    // Only a futures grid needs an open position. A missing position and a position of 0 both
    // count as none.
    const isFuture = order.orderType === ExchangeOrderType.gridFuture;
    return isFuture && !order.exchangeFutureGridOrder?.futurePosition
      ? 'gird_future_margin_position_not_enough'
      : undefined;
  };

  const submit = (move: MarginMove): void => {
    const validationError = validationErrorOf(move);
    if (validationError) {
      toast($st(validationError));
      return;
    }
    const { direction } = move;
    const { done, failed } = texts[direction];
    // The transfer is created inside the callback, so a press that the guard ignores never calls
    // `transferMargin`. `take(1)` completes the stream at the first result, so the transfer counts
    // as ended even if its source stays open.
    guard(() =>
      withProgress(() =>
        transferMargin(order.orderType, order.id, {
          type: TransferType.margin,
          direction,
          amount: inputs[direction],
          coin: getGridInnerOrder(order)?.earnCoin ?? order.quote,
        }).pipe(take(1)),
      ),
    ).subscribe({
      // A result can arrive normally and still report a failure, so the status has to be checked
      // here as well. In that case the entered amount stays, ready for another try.
      next: ({ status, error = '' }) => {
        if (status !== 'success') {
          toast(ParseErrorUtils.queryFsaOperationError(TransferType.margin, error, $st));
          return;
        }
        // The direction was taken from the move at the time of the press, so the right field is
        // cleared even if the user has changed tabs since.
        setInput(direction, '');
        toast($st(done));
      },
      error: (failure: Failure | undefined) => {
        refreshAfterPendingTransfer(order, failure);
        // After a lost answer, the margin may have moved all the same, so the text must not say
        // that the transfer failed.
        if (isAnswerLost(failure)) toastAnswerLost($st('transfer_answer_lost'));
        else toast(transferFailureText(failure, failed, $st));
      },
    });
  };

  return { inputs, setInput, submit };
};
