import { map, type Observable, of } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { withAccountToken } from '../http/accountToken';
import {
  dataOf,
  getAnswer,
  hosts,
  postAnswer,
  userHeaders,
  type WholeAnswer,
} from '../http/serviceCalls';
import type { RequestBody, RequestOptions } from '../http/transport';
import { shouldCheckStrategyOrder } from './shouldCheckStrategyOrder';

type Query = Readonly<Record<string, string | number | null | undefined>>;

/**
 * Appends the parameters to the URL, without the empty ones. 0 isn't empty: it is the number of the
 * first page.
 */
function withQuery(url: string, query: Query): string {
  const text = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
  return text ? `${url}?${text}` : url;
}

export const sendToBotService = <T>(
  token: string,
  path: string,
  body: RequestBody,
  options?: RequestOptions,
): Observable<WholeAnswer<T>> =>
  postAnswer<T>(hosts().TRADE_HOST + path, body, userHeaders(token), options);

/** Changes a bot as the signed-in user, and gives the whole answer. */
export const sendBotChange = <T>(
  path: string,
  body: RequestBody,
  options?: RequestOptions,
): Observable<WholeAnswer<T>> =>
  withAccountToken((token) => sendToBotService<T>(token, path, body, options));

const getFromBotService = <T>(
  token: string,
  path: string,
  query: Query,
): Observable<WholeAnswer<T>> =>
  getAnswer<T>(withQuery(hosts().TRADE_HOST + path, query), userHeaders(token));

/** Reads from the bot service as the signed-in user, and gives the whole answer. */
export const fetchBotServiceAnswer = <T>(
  path: string,
  query: Query = {},
): Observable<WholeAnswer<T>> =>
  withAccountToken((token) => getFromBotService<T>(token, path, query));

/**
 * Reads from the bot service as the signed-in user. Gives only the data, and fails without data.
 */
export const fetchFromBotService = <T>(path: string, query?: Query): Observable<T> =>
  fetchBotServiceAnswer<T>(path, query).pipe(map(dataOf));

/**
 * Like `fetchFromBotService`, but sends nothing and gives `undefined` when no user is signed in or
 * the exchange has no bots.
 */
export const fetchIfExchangeHasBots = <T>(
  api: AdapterState,
  path: string,
  query: Query,
): Observable<T | undefined> =>
  withAccountToken((token) =>
    token && shouldCheckStrategyOrder(api)
      ? getFromBotService<T>(token, path, query).pipe(map(dataOf))
      : of(undefined),
  );
