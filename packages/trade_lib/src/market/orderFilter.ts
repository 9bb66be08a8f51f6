import { catchError, concatMap, defer, map, type Observable, of, take } from 'rxjs';
import type { AdapterContext } from '../context/AdapterContext';
import { networkError } from '../errors/networkError';
import { isAnswerLost } from '../errors/refusal';
import type { CreateOrderRequest } from '../orders/CreateOrderRequest';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { findBrokenLimit } from './orderLimits';
import { getSymbolInfoObservable } from './symbolQueries';

/**
 * Loads the pair of an order, with its limits; `undefined` for newer bots, which aren't checked
 * here. Of these, only futures grids are: their form sends the pair as `symbolInfo`.
 */
function loadSymbol(
  api: AdapterContext,
  request: CreateOrderRequest,
): Observable<ExchangeSymbol | undefined> {
  if (request.symbolInfo) return of(request.symbolInfo);
  const pair =
    request.customParam ??
    request.stopLimitParam?.customParam ??
    request.gridParam ??
    request.trailingStopLimitParam ??
    request.marketParam;
  if (!pair) return of(undefined);
  return getSymbolInfoObservable(api, pair.base, pair.quote).pipe(
    catchError((failure: unknown) => {
      throw isAnswerLost(failure) ? networkError() : failure;
    }),
  );
}

/** Checks a new order against the limits of its pair; fails with the first broken limit. */
export function createFilterObservable(
  api: AdapterContext,
  request: CreateOrderRequest,
): Observable<true> {
  return defer(() => loadSymbol(api, request)).pipe(
    map((symbol) => {
      const failure = symbol && findBrokenLimit(request, symbol, api.apiKey.market);
      if (failure) throw failure;
      return true;
    }),
  );
}

/**
 * Sends the order after checking it against the pair's limits, unless `filter` turns the check off.
 */
export function afterFilter<T>(
  api: AdapterContext,
  request: CreateOrderRequest,
  send: () => Observable<T>,
): Observable<T> {
  const isChecked = request.filter === undefined || request.filter === true;
  return isChecked
    ? createFilterObservable(api, request).pipe(take(1), concatMap(send))
    : defer(send);
}
