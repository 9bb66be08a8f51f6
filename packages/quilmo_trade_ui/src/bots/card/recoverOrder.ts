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

/**
 * A grid that lacks some coins buys or sells coins when it is started again. The user must confirm
 * that first.
 */
const askAboutWarning = (check: RestoreCheckResult): Observable<RestoreCheckResult> =>
  check.result && check.msg
    ? ask(($st) => ({ title: $st('waring'), content: check.msg })).pipe(
        map((result) => ({ result })),
      )
    : of(check);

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

/** The error for a bot that the user doesn't want to start again after all. It isn't shown. */
const DECLINED = 'unknow error';

/**
 * Starts a stopped bot again if that is possible now. Emits true when the service has started it.
 * Callers needn't show errors that are texts: this function has already shown them, or the user has
 * declined.
 */
export const restoreOrder = (
  order: ExchangeOrder,
  tradeApi: TradeAPIImpl,
  balances: TradeBalanceSource,
  $st: Str,
  theme: ThemeData,
  exchange: string,
): Observable<boolean> => {
  const throwText = (failure: unknown) =>
    throwError(() => {
      if (isAnswerLost(failure)) return $st('network_error');
      const message = memberOf(failure, 'message');
      return message ? String(message) : failure;
    });
  return checkRestoreOrder(order, tradeApi, balances, $st, theme, exchange).pipe(
    catchError(throwText),
    switchMap(({ result, msg }) =>
      result
        ? tradeApi.recoverGridOrder(order.id).pipe(catchError(throwText))
        : throwError(() => msg || DECLINED),
    ),
    // When no user is signed in, no request is sent, and the result isn't `true`.
    map((isRecovered) => isRecovered === true),
    tap({
      error: (reason) => {
        if (typeof reason === 'string' && reason !== DECLINED) toastBottom(reason);
      },
    }),
  );
};
