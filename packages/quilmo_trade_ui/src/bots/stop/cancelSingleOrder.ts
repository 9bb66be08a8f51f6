import {
  type BotCancelParams,
  type ExchangeOrder,
  isAnswerLost,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { type Observable, switchMap, take } from 'rxjs';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import { withProgress } from '../../kit/feedback/withProgress';
import { botChanged } from '../events/botEvents';
import { deviceEvent } from '../events/deviceEvent';
import { refusalText } from '../money/botRefusal';
import { askForClosingNote, type Publisher } from '../note/notePrompt';

export const cancelOrderId = 'cancelOrderId';

/** The bot with this id is being stopped. */
export const botStopped = deviceEvent<string>(cancelOrderId);

/**
 * Stops a bot, and asks users whose bots are followed for a closing note first. Emits the bot's id
 * once the service has accepted the request, or undefined when no user is signed in.
 */
export const cancelSingleOrderObserve = (
  $st: Str,
  _theme: ThemeData,
  order: ExchangeOrder,
  tradeApi: TradeAPIImpl,
  params?: BotCancelParams,
  publisherList: readonly Publisher[] = [],
): Observable<string | undefined> =>
  askForClosingNote({ $st, publisherList, userId: order.userId }).pipe(
    take(1),
    switchMap((note) => {
      const cancelParams = note ? { ...params, close_note: note } : params;
      return withProgress(() => tradeApi.cancelOrderObservable(order, cancelParams));
    }),
  );

/** Shows the user whether the bot was stopped, and notifies its cards. */
export const cancelOutcome = (order: ExchangeOrder, $st: Str) => ({
  next: (stoppedId: string | undefined) => {
    if (stoppedId !== order.id) return;
    toast($st('order_cancel_success'));
    botStopped.emit(stoppedId);
  },
  error: (failure: unknown) => {
    if (isAnswerLost(failure)) toastAnswerLost($st('order_cancel_answer_lost'));
    else toast(refusalText(failure, $st));
    // The bot may have stopped in spite of the error, so its screens fetch it again.
    const { id: orderId, orderType } = order;
    botChanged.emit({ orderId, orderType });
  },
});

export const cancelSingleOrder = (
  ...[$st, theme, order, ...options]: Parameters<typeof cancelSingleOrderObserve>
): void => {
  cancelSingleOrderObserve($st, theme, order, ...options).subscribe(cancelOutcome(order, $st));
};
