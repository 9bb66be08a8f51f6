/*
 * Sends a transfer between the user's balance and a running bot, then waits for its outcome. The
 * hook returns a submit function and a flag for the form. One press runs a chain: the typed amount
 * becomes a request, the request yields a receipt, and the receipt is used to query the transfer's
 * record. The sheets are dismissed whether the transfer succeeds or fails.
 */
import {
  type ExchangeOrder,
  NumberCommonUtils,
  type TradeAPIImpl,
  TransferType,
} from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import { useStr } from '@kestrelvane/ui_base';
import { useState } from 'react';
import { switchMap, take } from 'rxjs';
import { toast, toastBottom } from '../../../kit/feedback/toast';
import { withProgress } from '../../../kit/feedback/withProgress';
import { useOneAtATime } from '../../../kit/hooks/useOneAtATime';
import { useAppSheet } from '../../../kit/sheets/StackBottomSheetContext';
import { toastTransferFailure } from '../../money/transferFailure';
import { queryOrderTransferRecordObservable } from '../../money/transferWaits';

export const MONEY_DECIMALS = 8;

const successTexts = { in: 'sr_add_position_success', out: 'sr_reduce_position_success' } as const;

interface InvestmentTransfer {
  order: ExchangeOrder;
  tradeApi: TradeAPIImpl;
  /** "in" adds money to the bot, "out" withdraws it. */
  direction: 'in' | 'out';
}

/**
 * Adds money to a running basket, or withdraws money from it. Ignores presses while a transfer is
 * running.
 */
export const useInvestmentTransfer = ({ order, tradeApi, direction }: InvestmentTransfer) => {
  const $st = useStr();
  const sheet = useAppSheet();
  const [isSubmitting, setSubmitting] = useState(false);
  const guard = useOneAtATime();
  const { investment: type } = TransferType;

  const finish = () => {
    setSubmitting(false);
    sheet.dismissAll();
  };

  const submit = (input: string): void => {
    const amount = NumberCommonUtils.formatterDecimalToStr(input, MONEY_DECIMALS);
    const request = { type, direction, amount, coin: order.quote };
    // The first take(1) lets one receipt start one record query, and the second ends the wait at
    // the first record that arrives. The flag is set inside the guarded callback, so it belongs to
    // a transfer that really starts.
    guard(() => {
      setSubmitting(true);
      return withProgress(() =>
        tradeApi.transferProfit(order.orderType, order.id, request).pipe(
          take(1),
          switchMap((receipt) => queryOrderTransferRecordObservable(tradeApi, order, receipt)),
          take(1),
        ),
      );
    }).subscribe({
      // A request that went through can still end in a record whose status isn't "success", so
      // that case is told here and not in the error handler.
      next: ({ status, error = '' }) => {
        finish();
        if (status === 'success') toastBottom($st(successTexts[direction]));
        else toast(ParseErrorUtils.queryFsaOperationError(type, error, $st));
      },
      error: (failure) => {
        finish();
        toastTransferFailure(order, request, failure, $st);
      },
    });
  };

  return { isSubmitting, submit };
};
