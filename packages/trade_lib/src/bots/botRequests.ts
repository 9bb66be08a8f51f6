import { map, type Observable, of } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { withAccountToken } from '../http/accountToken';
import { getAnswer, hosts, postAnswer, userHeaders, type WholeAnswer } from '../http/serviceCalls';
import type { RequestBody } from '../http/transport';
import { shouldCheckStrategyOrder } from './shouldCheckStrategyOrder';

type Query = Readonly<Record<string, string | number | null | undefined>>;

/** Leaves out what isn't given; page 0 is. */
function withQuery(url: string, query: Query): string {
  const text = Object.entries(query)
    .filter(([, value]) => value !== undefined && value !== null && value !== '')
    .map(([name, value]) => `${name}=${encodeURIComponent(String(value))}`)
    .join('&');
  return text ? `${url}?${text}` : url;
}

/** What an answer brings. One that brings nothing is none, whatever its code says. */
export function dataOf<T>({ data }: WholeAnswer<T>): T {
  if (data === undefined || data === null) {
    throw ErrorGenerate.generateError(-1, 'unreadable answer');
  }
  return data;
}

/** Changes something at the bot service as the user of this token. */
export const sendToBotService = <T>(
  token: string,
  path: string,
  body: RequestBody,
): Observable<WholeAnswer<T>> => postAnswer<T>(hosts().TRADE_HOST + path, body, userHeaders(token));

/** Reads from the bot service as the signed-in user, and gives the whole answer. */
export const fetchBotServiceAnswer = <T>(path: string): Observable<WholeAnswer<T>> =>
  withAccountToken((token) => getAnswer<T>(hosts().TRADE_HOST + path, userHeaders(token)));

/** The same for callers that want the data, or a failure. */
export function fetchFromBotService<T>(path: string, query: Query = {}): Observable<T> {
  return withAccountToken((token) => fetchData<T>(path, query, token));
}

const fetchData = <T>(path: string, query: Query, token: string): Observable<T> =>
  getAnswer<T>(withQuery(hosts().TRADE_HOST + path, query), userHeaders(token)).pipe(map(dataOf));

/** The same for an exchange that may have no bots: then, and for nobody, there is nothing to ask. */
export function fetchIfExchangeHasBots<T>(
  api: AdapterState,
  path: string,
  query: Query,
): Observable<T | undefined> {
  return withAccountToken((token) =>
    token && shouldCheckStrategyOrder(api) ? fetchData<T>(path, query, token) : of(undefined),
  );
}
