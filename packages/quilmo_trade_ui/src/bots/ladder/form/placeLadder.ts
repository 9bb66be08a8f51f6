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

/** Stands for all answers that never came, beside the reasons of refusals. */
const LOST = '';

const reasonOf = (failure: unknown, { baseDisplay, quote }: Pair, str: Str): string =>
  isAnswerLost(failure)
    ? LOST
    : ParseErrorUtils.parseCreateOrderError(
        ExchangeOrderType.limit,
        failure,
        baseDisplay,
        quote,
        str,
      );

/** Orders that failed for one reason share a sentence: one for each would fill a small phone. */
const failureText = (
  orders: readonly CustomParam[],
  reasons: ReadonlyMap<CustomParam, string>,
  str: Str,
): string =>
  Array.from(new Set(reasons.values()), (error) => {
    const failed = orders.filter((order) => reasons.get(order) === error);
    const price = failed.map((order) => order.price).join(', ');
    return error === LOST
      ? `${price}: ${str('trade_create_order_answer_lost')}`
      : str('sepatate_trading_create_error', { price, error });
  }).join('\n');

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
 * have been placed. Fails when none has, but one of them may exist.
 */
export const placeLadder = (
  orders: readonly CustomParam[],
  tradeAPI: TradeAPIImpl,
  pair: Pair,
  str: Str,
): Observable<number> => {
  // A toast takes the place of the one before, and none of these may go unread.
  const reasons = new Map<CustomParam, string>();
  let lostAnswer: unknown;
  const placed = orders.map((order) =>
    placeOrder(tradeAPI, order).pipe(
      map(() => true),
      catchError((failure: unknown) => {
        reasons.set(order, reasonOf(failure, pair, str));
        if (isAnswerLost(failure)) lostAnswer = failure;
        const tell = isAnswerLost(failure) || reasons.size > 1 ? toastAnswerLost : toast;
        tell(failureText(orders, reasons, str));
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
