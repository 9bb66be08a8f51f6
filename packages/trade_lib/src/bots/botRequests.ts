import { map, type Observable, of } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { markLostAnswer } from '../errors/refusal';
import { withAccountToken } from '../http/accountToken';
import { getAnswer, hosts, postAnswer, userHeaders, type WholeAnswer } from '../http/serviceCalls';
import type { RequestBody } from '../http/transport';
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

/**
 * The data of an answer. An accepted request whose answer has no data may have created a bot or
 * moved funds, so this counts as a lost answer.
 */
export function dataOf<T>({ data }: WholeAnswer<T>): T {
  if (data === undefined || data === null) {
    throw markLostAnswer(ErrorGenerate.generateError(-1, 'unreadable answer'));
  }
  return data;
}

export const sendToBotService = <T>(
  token: string,
  path: string,
  body: RequestBody,
): Observable<WholeAnswer<T>> => postAnswer<T>(hosts().TRADE_HOST + path, body, userHeaders(token));

/** Changes a bot as the signed-in user, and gives the whole answer. */
export const sendBotChange = <T>(path: string, body: RequestBody): Observable<WholeAnswer<T>> =>
  withAccountToken((token) => sendToBotService<T>(token, path, body));

/** Reads from the bot service as the signed-in user, and gives the whole answer. */
export const fetchBotServiceAnswer = <T>(path: string): Observable<WholeAnswer<T>> =>
  withAccountToken((token) => getAnswer<T>(hosts().TRADE_HOST + path, userHeaders(token)));

/**
 * Reads from the bot service as the signed-in user. Gives only the data, and fails without data.
 */
export function fetchFromBotService<T>(path: string, query: Query = {}): Observable<T> {
  return withAccountToken((token) => fetchData<T>(path, query, token));
}

const fetchData = <T>(path: string, query: Query, token: string): Observable<T> =>
  getAnswer<T>(withQuery(hosts().TRADE_HOST + path, query), userHeaders(token)).pipe(map(dataOf));

/**
 * Like `fetchFromBotService`, but sends nothing and gives `undefined` when no user is signed in or
 * the exchange has no bots.
 */
export function fetchIfExchangeHasBots<T>(
  api: AdapterState,
  path: string,
  query: Query,
): Observable<T | undefined> {
  return withAccountToken((token) =>
    token && shouldCheckStrategyOrder(api) ? fetchData<T>(path, query, token) : of(undefined),
  );
}
