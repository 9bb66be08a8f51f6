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

/**
 * Stands for the reason of a failure when the response to an order was lost. The reason of a
 * rejected order is an error text.
 */
const ANSWER_LOST = '';

const reasonOf = (failure: unknown, { baseDisplay, quote }: Pair, str: Str): string =>
  isAnswerLost(failure)
    ? ANSWER_LOST
    : ParseErrorUtils.parseCreateOrderError(
        ExchangeOrderType.limit,
        failure,
        baseDisplay,
        quote,
        str,
      );

/**
 * Explains why orders failed. Orders with the same reason share a sentence, because one for each
 * order would fill a small screen.
 */
const failedOrdersText = (
  orders: readonly CustomParam[],
  reasons: ReadonlyMap<CustomParam, string>,
  str: Str,
): string =>
  Array.from(new Set(reasons.values()), (error) => {
    const failed = orders.filter((order) => reasons.get(order) === error);
    const price = failed.map((order) => order.price).join(', ');
    return error === ANSWER_LOST
      ? `${price}: ${str('trade_create_order_answer_lost')}`
      : str('sepatate_trading_create_error', { price, error });
  }).join('\n');

/**
 * Places one order of a ladder. Fails when the order wasn't placed, and also when the response was
 * lost and the order may exist.
 */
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
 * Places all orders of a ladder at once, as separate requests, and shows which ones fail. At the
 * end, emits how many were placed. Fails when no order is confirmed, but one may exist because its
 * response was lost.
 */
export const placeLadder = (
  orders: readonly CustomParam[],
  tradeAPI: TradeAPIImpl,
  pair: Pair,
  str: Str,
): Observable<number> => {
  // The reasons of all failures so far. Each toast replaces the last one, so it repeats them all.
  const reasons = new Map<CustomParam, string>();
  let lostAnswer: unknown;
  const placed = orders.map((order) =>
    placeOrder(tradeAPI, order).pipe(
      map(() => true),
      catchError((failure: unknown) => {
        reasons.set(order, reasonOf(failure, pair, str));
        if (isAnswerLost(failure)) lostAnswer = failure;
        const isLongText = isAnswerLost(failure) || reasons.size > 1;
        const showToast = isLongText ? toastAnswerLost : toast;
        showToast(failedOrdersText(orders, reasons, str));
        return of(false);
      }),
    ),
  );
  return forkJoin(placed).pipe(
    map((outcomes) => {
      const count = outcomes.filter(Boolean).length;
      if (count === 0 && lostAnswer) throw lostAnswer;
      return count;
    }),
  );
};
