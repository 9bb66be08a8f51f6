import { defer, map, type Observable, type OperatorFunction } from 'rxjs';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { markLostAnswer } from '../errors/refusal';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { buildUrlWithCommonParams } from './queryText';
import type { ResponseEnvelope } from './responseEnvelope';
import {
  asReceived,
  createGetRequestObservable,
  createPostRequestObservable,
  type Headers,
  type RequestBody,
  type RequestOptions,
} from './transport';

/** A response with its envelope, for callers that need more than its data. */
export type WholeAnswer<T = unknown> = Partial<ResponseEnvelope<T>>;

/** The operator's addresses, which change with the user's language. */
export const hosts = () => getTradeDependencyInstance().getRunTimeHost();

const withCommonParams = (url: string) => buildUrlWithCommonParams(url, hosts().commonParam);

export const jsonHeaders = { 'Content-Type': 'application/json;charset=UTF-8' };

/** Headers that identify the signed-in user to the bot service. */
export const userHeaders = (accountToken: string) => ({
  Authorization: accountToken,
  ...jsonHeaders,
});

/**
 * Sends a GET request at each subscription. Fails with the service's own response when the service
 * rejects the request.
 */
export function getAnswer<T>(url: string, headers?: Headers): Observable<WholeAnswer<T>> {
  return defer(() =>
    createGetRequestObservable(withCommonParams(url), headers, asReceived<WholeAnswer<T>>),
  );
}

/**
 * Sends a POST request at each subscription. Fails with the service's own response when the service
 * rejects the request.
 */
export function postAnswer<T>(
  url: string,
  body: RequestBody,
  headers?: Headers,
  options?: RequestOptions,
): Observable<WholeAnswer<T>> {
  return defer(() =>
    createPostRequestObservable(
      withCommonParams(url),
      headers,
      body,
      asReceived<WholeAnswer<T>>,
      options,
    ),
  );
}

/** Like `postAnswer`, for a request that only reads, and so may be repeated after a failure. */
export const fetchByPost = <T>(
  url: string,
  body: RequestBody,
  headers?: Headers,
): Observable<WholeAnswer<T>> => postAnswer<T>(url, body, headers, { mayBeSentTwice: true });

/**
 * Emits the data of a successful response, which may be absent. Any other response fails, by default
 * with its JSON.
 */
export const acceptedData = <T>(
  failureOf: (answer: WholeAnswer<T>) => unknown = JSON.stringify,
): OperatorFunction<WholeAnswer<T>, T | undefined> =>
  map((answer) => {
    if (answer.code !== 0) throw failureOf(answer);
    return answer.data;
  });

/**
 * The data of a response that must have some. An accepted request whose response has no data may
 * have created a bot or moved funds, so this counts as a lost answer.
 */
export function dataOf<T>({ data }: WholeAnswer<T>): T {
  if (data === undefined || data === null) {
    throw markLostAnswer(ErrorGenerate.generateError(-1, 'unreadable answer'));
  }
  return data;
}
