import {
  type ExchangeOrder,
  ExchangeOrderType,
  isAnswerLost,
  memberOf,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import {
  type RestoreCheckResult,
  RetryOrderUtils,
  type TradeBalanceSource,
} from '@kestrelvane/trade_processors';
import type { Str, ThemeData } from '@kestrelvane/ui_base';
import { catchError, map, type Observable, of, switchMap, tap, throwError } from 'rxjs';
import { ask } from '../../kit/dialogs/ask';
import { toastBottom } from '../../kit/feedback/toast';

/** A grid that lacks some coins starts with a purchase or a sale: its owner has to agree. */
const askAboutWarning = (check: RestoreCheckResult): Observable<RestoreCheckResult> =>
  check.result && check.msg
    ? ask(($st) => ({ title: $st('waring'), content: check.msg })).pipe(
        map((result) => ({ result })),
      )
    : of(check);

/** Whether a stopped bot could start again now. */
export const checkRestoreOrder = (
  order: ExchangeOrder,
  tradeApi: TradeAPIImpl,
  balances: TradeBalanceSource,
  $st: Str,
  _theme: ThemeData,
  exchange: string,
): Observable<RestoreCheckResult> => {
  switch (order.orderType) {
    case ExchangeOrderType.grid:
      return RetryOrderUtils.checkGridOrderRestore(order, tradeApi, balances, $st, exchange).pipe(
        switchMap((check) => askAboutWarning(check)),
      );
    case ExchangeOrderType.aip:
      return RetryOrderUtils.checkDCAOrderRestore(order, tradeApi, balances, exchange, $st);
    case ExchangeOrderType.twap:
      return RetryOrderUtils.checkTWAPOrderRestore(order, tradeApi, balances, exchange, $st);
    default:
      return of({ result: false, msg: 'not support recover' });
  }
};

/** The failure when the bot's owner has decided against the start. */
const DECLINED = 'unknow error';

/**
 * Starts a stopped bot again if it could be created now; true when the service has done it. Whoever
 * hears of a failure that is a text has nothing to tell: the user has read it, or has said no.
 */
export const restoreOrder = (
  ...question: Parameters<typeof checkRestoreOrder>
): Observable<boolean> => {
  const [order, tradeApi, , $st] = question;
  const inWords = (failure: unknown) =>
    throwError(() => {
      if (isAnswerLost(failure)) return $st('network_error');
      const message = memberOf(failure, 'message');
      return message ? String(message) : failure;
    });
  return checkRestoreOrder(...question).pipe(
    catchError(inWords),
    switchMap(({ result, msg }) =>
      result
        ? tradeApi.recoverGridOrder(order.id).pipe(catchError(inWords))
        : throwError(() => msg || DECLINED),
    ),
    // Without a token nothing was sent.
    map((isRecovered) => isRecovered === true),
    tap({
      error: (reason) => {
        if (typeof reason === 'string' && reason !== DECLINED) toastBottom(reason);
      },
    }),
  );
};
