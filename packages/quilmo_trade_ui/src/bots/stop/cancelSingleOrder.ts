import {
  type BotCancelParams,
  type ExchangeOrder,
  isAnswerLost,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { DeviceEventEmitter } from 'react-native';
import { finalize, map, type Observable, switchMap, take, tap } from 'rxjs';
import { ProgressHUD } from '../../kit/feedback/ProgressHUD';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import { refusalText } from '../money/botRefusal';
import { AlertIfUserNeedSubmitText, type Publisher } from '../note/notePrompt';
import { refreshOrderInfoFromRouteSwitch } from '../types/orderCardEnums';

/** A device-wide event: the bot with this id is being stopped. */
export const cancelOrderId = 'cancelOrderId';

/** Gives the bot's id once the service has agreed, and nothing when nobody is signed in. */
export const cancelSingleOrderObserve = (
  $st: Str,
  theme: ThemeData,
  order: ExchangeOrder,
  tradeApi: TradeAPIImpl,
  params?: BotCancelParams,
  publisherList: readonly Publisher[] = [],
): Observable<string | undefined> =>
  AlertIfUserNeedSubmitText(
    $st,
    theme,
    publisherList,
    order.userId,
    undefined,
    undefined,
    false,
    false,
  ).pipe(
    take(1),
    tap(() => ProgressHUD.show()),
    map((note) => (note ? { ...params, close_note: note } : params)),
    switchMap((wish) => tradeApi.cancelOrderObservable(order, wish)),
  );

/** Tells the user and the cards what has become of a stop. */
export const cancelOutcome = (order: ExchangeOrder, $st: Str) => ({
  next: (stoppedId: string | undefined) => {
    if (stoppedId !== order.id) return;
    toast($st('order_cancel_success'));
    DeviceEventEmitter.emit(cancelOrderId, stoppedId);
  },
  error: (failure: unknown) => {
    if (isAnswerLost(failure)) toastAnswerLost($st('order_cancel_answer_lost'));
    else toast(refusalText(failure, $st));
    // The bot may have stopped unnoticed.
    const { id: orderId, orderType } = order;
    DeviceEventEmitter.emit(refreshOrderInfoFromRouteSwitch, { orderId, orderType });
  },
});

export const cancelSingleOrder = (
  ...[$st, theme, order, ...how]: Parameters<typeof cancelSingleOrderObserve>
): void => {
  cancelSingleOrderObserve($st, theme, order, ...how)
    .pipe(finalize(() => ProgressHUD.dismiss()))
    .subscribe(cancelOutcome(order, $st));
};
