import type { ExchangeOrder, TradeAPIImpl } from '@kestrelvane/trade_lib';
import { catchError, defaultIfEmpty, EMPTY, map, type Observable, of, take, timeout } from 'rxjs';

/** As long as the app waits for any answer. */
const TIMEOUT_MS = 10_000;

/**
 * The bot as the service has it: another device may have changed it since its card was drawn. Fails
 * when nobody tells in time.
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

/** The same, or the bot as its card knows it when nobody tells. */
export const fetchLatestBot = (
  tradeApi: TradeAPIImpl,
  order: ExchangeOrder,
): Observable<ExchangeOrder> =>
  fetchBot(tradeApi, order).pipe(
    catchError(() => of(order)),
    defaultIfEmpty(order),
  );
