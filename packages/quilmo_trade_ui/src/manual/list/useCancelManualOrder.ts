/*
 * The hook returns a callback that asks for confirmation and, only on a yes, subscribes to the
 * cancel request under a progress display. The outcome ends in a toast.
 */
import { type ExchangeOrder, isAnswerLost, type TradeAPIImpl } from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useCallback } from 'react';
import { ask } from '../../kit/dialogs/ask';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { isQuilmoProduct } from '../../kit/host/isQuilmoProduct';

/**
 * Cancels an order after the user confirms. The list changes when the account socket pushes the
 * cancelled order.
 */
export const useCancelManualOrder = (tradeApi: TradeAPIImpl) => {
  const $st = useStr();
  return useCallback(
    (order: ExchangeOrder) => {
      // This is a stem, not a full text id: `_title` and `_content` are appended below, so each of
      // the two variants needs both texts.
      const messageId = isQuilmoProduct()
        ? 'quilmo_custom_order_cancel_warning'
        : 'custom_order_cancel_warning';
      const cancel = () => {
        withProgress(() => tradeApi.cancelOrderObservable(order)).subscribe({
          next: (canceledId) => {
            // An answer with another id shows no toast at all.
            if (canceledId === order.id) toast($st('order_cancel_success_title'));
          },
          error: (failure: { message?: string }) => {
            // A lost answer leaves open whether the order was cancelled, so it gets its own
            // message.
            if (isAnswerLost(failure)) toastAnswerLost($st('manual_cancel_answer_lost'));
            else toast(failure?.message);
          },
        });
      };
      ask({
        title: $st(`${messageId}_title`),
        content: $st(`${messageId}_content`),
        // The button isn't called "Cancel", which could mean cancelling the order.
        no: $st('trading_discard'),
      }).subscribe((isConfirmed) => {
        if (isConfirmed) cancel();
      });
    },
    [tradeApi, $st],
  );
};
