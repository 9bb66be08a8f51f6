import {
  type BotCancelParams,
  ExchangeID,
  type ExchangeOrder,
  isAnswerLost,
  type TradeAPIImpl,
  TradeUtils,
} from '@kestrelvane/trade_lib';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { DeviceEventEmitter } from 'react-native';
import { finalize, map, type Observable, switchMap, take, tap } from 'rxjs';
import { ProgressHUD } from '../../kit/feedback/ProgressHUD';
import { toast, toastAnswerLost } from '../../kit/feedback/toast';
import type { BotRefusal } from '../money/changeFailure';
import { AlertIfUserNeedSubmitText, type Publisher } from '../note/notePrompt';
import { refreshOrderInfoFromRouteSwitch } from '../types/orderCardEnums';

/** A device-wide event: the bot with this id is being stopped. */
export const cancelOrderId = 'cancelOrderId';

const wordsOf: ReadonlyMap<unknown, string> = new Map<unknown, string>([
  [-8, 'bot_order_cancel_fail_by_order_canceled_already'],
  // Never sent, since no token for it could be had.
  ['ERR_NETWORK', 'network_error_retry_later'],
  [-16202, 'account_expired_relogin_content'],
]);
const PAIR_CLOSED: readonly unknown[] = [-50004, -50005];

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

/** Why a bot goes on as it was. */
export const refusalText = ({ code, message, data }: BotRefusal, $st: Str): string => {
  const words = wordsOf.get(code);
  if (words) return $st(words);
  if (PAIR_CLOSED.includes(code) && data?.base && data.quote) {
    const { baseDisplay } = TradeUtils.parseDisplay(data.base, data.quote, ExchangeID.QUILMOV2);
    return $st('fsa_cancel_error_50', { symbol: `${baseDisplay}/${data.quote}` });
  }
  return message || $st('grid_err_error_manual');
};

/** Tells the user and the cards what has become of a stop. */
export const cancelOutcome = (order: ExchangeOrder, $st: Str) => ({
  next: (stoppedId: string | undefined) => {
    if (stoppedId !== order.id) return;
    toast($st('order_cancel_success'));
    DeviceEventEmitter.emit(cancelOrderId, stoppedId);
  },
  error: (failure: BotRefusal) => {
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
