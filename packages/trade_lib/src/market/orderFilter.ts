import { concatMap, defer, map, type Observable, of, take } from 'rxjs';
import type { AdapterContext } from '../context/AdapterContext';
import type { CreateOrderRequest } from '../orders/CreateOrderRequest';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';
import { findBrokenLimit } from './orderLimits';
import { getSymbolInfoObservable } from './symbolQueries';

/** The pair's limits. Of the newer bots only the form knows them, and sends them along. */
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
  return pair ? getSymbolInfoObservable(api, pair.base, pair.quote) : of(undefined);
}

/** Checks a new order against the limits of its pair; fails with the first one that it breaks. */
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

/** Sends the order once it has passed the check of its pair's limits. */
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
