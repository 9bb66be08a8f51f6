import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { catchError, defaultIfEmpty, EMPTY, map, type Observable, of, take, timeout } from 'rxjs';

const TIMEOUT_MS = 10_000;

/**
 * Fetches the current state of a bot: another device may have changed it since its card was drawn.
 * Fails when the service doesn't answer in time.
 */
export const fetchBot = (
  tradeApi: TradeAPIImpl,
  { id, orderType }: ExchangeOrder,
): Observable<ExchangeOrder> =>
  (tradeApi.getQueryGridBasicInfoObservable(id, orderType) ?? EMPTY).pipe(
    take(1),
    timeout(TIMEOUT_MS),
    map(({ gridOrder }) => gridOrder),
  );

/** Like `fetchBot`, but emits the given `order` when the request fails. */
export const fetchLatestBot = (
  tradeApi: TradeAPIImpl,
  order: ExchangeOrder,
): Observable<ExchangeOrder> =>
  fetchBot(tradeApi, order).pipe(
    catchError(() => of(order)),
    defaultIfEmpty(order),
  );
