import { ProgressHUD, showNotice, toast, toastAnswerLost } from '@kestrelvane/quilmo_trade_ui';
import {
  ExchangeID,
  type ExchangeOrder,
  isAnswerLost,
  isText,
  memberOf,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { useStr } from '@kestrelvane/ui_base';
import { useCallback } from 'react';
import { concat, defer, finalize, toArray } from 'rxjs';
import i18n from '../../messages/I18nWrapper';
import { signedInUserId } from '../../store/signedInUserId';
import { QuilmoAlert } from '../../widgets/QuilmoAlert';
import { ordersCancelled } from '../balances/ordersCancelled';

export function askToCancelOrder(exchange: string, onConfirm: () => void): void {
  const isOwnExchange = exchange === ExchangeID.QUILMOV2;
  QuilmoAlert.show({
    title: i18n.strings('quilmo_custom_order_cancel_warning_title'),
    content: i18n.strings(
      isOwnExchange
        ? 'quilmo_custom_order_cancel_warning_content'
        : 'custom_order_cancel_warning_content',
    ),
    onConfirm,
  });
}

/** The service's own message about a rejection, or its whole response if it has none. */
function textOf(failure: unknown): string {
  const message = isText(failure) ? failure : memberOf(failure, 'message');
  return isText(message) && message ? message : JSON.stringify(failure);
}

/**
 * Cancels orders one after another, and stops at the first failure. `onEnded` is called also after
 * a failure, so that the caller reloads its list of open orders.
 */
export function useCancelOrders() {
  const str = useStr();
  return useCallback(
    (api: TradeAPIImpl, orders: readonly ExchangeOrder[], onEnded?: (isEnded: true) => void) => {
      ProgressHUD.show();
      concat(...orders.map((order) => defer(() => api.cancelOrderObservable(order))))
        .pipe(
          toArray(),
          finalize(() => {
            ProgressHUD.dismiss();
            ordersCancelled.next();
            onEnded?.(true);
          }),
        )
        .subscribe({
          next: (cancelledIds) => {
            const areAllCancelled = orders.every(({ id }) => cancelledIds.includes(id));
            if (areAllCancelled) toast(str('order_cancel_success_title'));
          },
          error: (failure: unknown) => {
            // When the session has expired, the user is signed out and has already seen a message
            // about it: show no second one.
            if (!signedInUserId()) return;
            if (isAnswerLost(failure)) {
              toastAnswerLost(str('manual_cancel_answer_lost'));
              return;
            }
            showNotice({
              title: str('trading.cancelOrderFailed'),
              content: textOf(failure),
              ok: str('button_ok'),
            }).subscribe();
          },
        });
    },
    [str],
  );
}
