import { map, type Observable, throwError } from 'rxjs';
import { isEmpty } from '../errors/isEmpty';
import { catchRefusal } from '../http/catchRefusal';
import { dataOf, fetchByPost, hosts, jsonHeaders } from '../http/serviceCalls';
import type { ExchangeSymbol } from '../pairs/exchangeSymbols';

/** The smallest and the largest value that is allowed, as decimal texts; null for no limit. */
interface Range {
  min: string | null;
  max: string | null;
}

export interface GridTradeLimits {
  amount: Range;
  cost: Range;
}

const marketInfo = ({ amount, precision, limit }: ExchangeSymbol) => ({
  precision: { amount, price: precision },
  limits: limit,
});

/** Fetches the smallest and the largest order that a grid between these two prices may place. */
export function queryTradeLimit(
  min_price: number | string,
  max_price: number | string,
  symbol: ExchangeSymbol,
): Observable<GridTradeLimits> {
  if (!min_price || !max_price) {
    return throwError(() => 'minPrice or maxPrice can not be "" or null or undefined');
  }
  const body = { min_price, max_price, ...marketInfo(symbol) };
  return fetchByPost<GridTradeLimits>(`${hosts().TRADE_HOST}/order/get-trade-limit`, body).pipe(
    map(dataOf),
  );
}

/**
 * Fetches data about DCA bots; `undefined` when the service rejects the request or sends no data.
 */
const fetchPlanInfo = <T>(path: string, body: object): Observable<T | undefined> =>
  fetchByPost<T>(hosts().TRADE_HOST + path, body, jsonHeaders).pipe(
    map(({ data }) => (isEmpty(data) ? undefined : data)),
    catchRefusal(() => undefined),
  );

/** Back test of a DCA bot: its profit if it had traded the pair until now. */
export const queryAipBackTest = (
  base: string,
  quote: string,
  exchange: string,
): Observable<unknown> => fetchPlanInfo('/ai/aip_back_test', { exchange, base, quote });

export interface AipLimits {
  cost: { min: number | string };
  amount: { min: number | string };
}

/** The smallest purchase that a DCA bot may make. */
export const queryAipLimit = (
  symbol: ExchangeSymbol,
  exchange: string,
): Observable<AipLimits | undefined> =>
  fetchPlanInfo('/order/get_aip_limits', {
    exchange,
    base: symbol.base,
    quote: symbol.quote,
    market_info: marketInfo(symbol),
  });
