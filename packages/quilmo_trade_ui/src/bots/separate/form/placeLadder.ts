import {
  type CustomParam,
  ErrorGenerate,
  ExchangeOrderType,
  type ExchangeSymbol,
  isAnswerLost,
  isRefusal,
  requestWithRetry,
  type TradeAPIImpl,
} from '@kestrelvane/trade_lib';
import { ParseErrorUtils } from '@kestrelvane/trade_processors';
import type { Str } from '@kestrelvane/ui_base';
import { catchError, defer, forkJoin, map, type Observable, of } from 'rxjs';
import { toast, toastAnswerLost } from '../../../kit/feedback/toast';

type Pair = Pick<ExchangeSymbol, 'baseDisplay' | 'quote'>;

const failureText = (
  { price }: CustomParam,
  failure: unknown,
  { baseDisplay, quote }: Pair,
  str: Str,
): string =>
  isAnswerLost(failure)
    ? `${price}: ${str('trade_create_order_answer_lost')}`
    : str('sepatate_trading_create_error', {
        price,
        error: ParseErrorUtils.parseCreateOrderError(
          ExchangeOrderType.limit,
          failure,
          baseDisplay,
          quote,
          str,
        ),
      });

/** Fails when the order wasn't placed, or nobody knows whether it was. */
const placeOrder = (tradeAPI: TradeAPIImpl, order: CustomParam) =>
  requestWithRetry(
    () => defer(() => tradeAPI.createOrderObservable({ customParam: order }, null)),
    {
      name: 'Separate trading create order',
      maxRetryCount: 3,
      retryIf: isRefusal,
    },
  ).pipe(
    map((result) => {
      if (result?.status !== 0) throw result ?? ErrorGenerate.generateError(-401, 'UnAuthorized');
    }),
  );

/**
 * Places all orders at once, each for itself, and names those that fail. Emits in the end how many
 * have been placed.
 */
export const placeLadder = (
  orders: readonly CustomParam[],
  tradeAPI: TradeAPIImpl,
  pair: Pair,
  str: Str,
): Observable<number> => {
  // A toast takes the place of the one before, and none of these may go unread.
  const failures: string[] = [];
  const placed = orders.map((order) =>
    placeOrder(tradeAPI, order).pipe(
      map(() => true),
      catchError((failure: unknown) => {
        failures.push(failureText(order, failure, pair, str));
        const tell = isAnswerLost(failure) || failures.length > 1 ? toastAnswerLost : toast;
        tell(failures.join('\n'));
        return of(false);
      }),
    ),
  );
  return forkJoin(placed).pipe(map((outcomes) => outcomes.filter(Boolean).length));
};
