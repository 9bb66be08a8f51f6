import axios, { type AxiosRequestConfig, isAxiosError, type Method } from 'axios';
import { from, type Observable } from 'rxjs';
import { isObject } from '../checks/fromOutside';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { markLostAnswer, markRefusal } from '../errors/refusal';
import { retryFailedRequest } from './retryFailedRequest';

retryFailedRequest();

export type Headers = Readonly<Record<string, string>>;

/** The body of a request. Records are sent as JSON, and texts unchanged. */
export type RequestBody = object | string | null | undefined;

/** What the caller of a request knows about it, beside its data. */
export type RequestOptions = Pick<AxiosRequestConfig, 'mayBeSentTwice'>;

interface Request extends RequestOptions {
  method: Method;
  url: string;
  headers: Headers | null | undefined;
  body?: RequestBody;
}

/**
 * Returns the response unchanged. For callers that must pass a function to convert it, but need no
 * conversion.
 */
export const asReceived = <T>(answer: T): T => answer;

/**
 * Whether a response's code proves that the server rejected the request. Codes such as "0" and null
 * don't prove it, although they are no success either.
 */
const isErrorCode = (code: unknown) => Number(code) !== 0;

/**
 * Whether the server rejected the request with an HTTP status from 400 to 499. After any other
 * failure, such as HTTP 500, it may have executed the request.
 */
const isClientError = (failure: unknown) => {
  const status = isAxiosError(failure) ? (failure.response?.status ?? 0) : 0;
  return status >= 400 && status < 500;
};

async function exchange<Body>(request: Request): Promise<Body> {
  const { method, url, headers, body, ...options } = request;
  const { data } = await axios
    .request<Body>({
      ...options,
      method,
      url,
      headers: { ...headers, 'Content-Type': headers?.['Content-Type'] || 'application/json' },
      data: isObject(body) ? JSON.stringify(body) : (body ?? undefined),
      // Send texts unchanged: axios would trim or quote them, but the signature covers every byte.
      transformRequest: (sent: unknown) => sent,
    })
    .catch((failure: unknown) => {
      const error = ErrorGenerate.generateErrorFromResponse(failure);
      throw isClientError(failure) ? error : markLostAnswer(error);
    });
  if (!isObject(data)) {
    throw markLostAnswer(
      ErrorGenerate.generateError(-1, 'unreadable answer', { isHttpClientError: false }),
    );
  }
  if ('code' in data && data.code !== 0) {
    throw isErrorCode(data.code) ? markRefusal(data) : markLostAnswer(data);
  }
  return data;
}

/** Sends the request immediately, and only once for all subscribers. */
function send<Body, T>(request: Request, mapper: (body: Body) => T): Observable<T> {
  const outcome = exchange<Body>(request).then((body) => {
    try {
      return mapper(body);
    } catch (failure) {
      throw ErrorGenerate.generateErrorFromResponse(failure);
    }
  });
  // Prevents an unhandled rejection when nothing subscribes.
  outcome.catch(() => {});
  return from(outcome);
}

export function createPostRequestObservable<Body, T>(
  url: string,
  headers: Headers | null | undefined,
  body: RequestBody,
  mapper: (body: Body) => T,
  options?: RequestOptions,
): Observable<T> {
  return send({ ...options, method: 'POST', url, headers, body }, mapper);
}

export function createGetRequestObservable<Body, T>(
  url: string,
  headers: Headers | null | undefined,
  mapper: (body: Body) => T,
): Observable<T> {
  return send({ method: 'GET', url, headers }, mapper);
}

export function createPutRequestObservable<Body, T>(
  url: string,
  headers: Headers | null | undefined,
  body: RequestBody,
  mapper: (body: Body) => T,
  options?: RequestOptions,
): Observable<T> {
  return send({ ...options, method: 'PUT', url, headers, body }, mapper);
}

export function createPatchRequestObservable<Body, T>(
  url: string,
  headers: Headers | null | undefined,
  body: RequestBody,
  mapper: (body: Body) => T,
): Observable<T> {
  return send({ method: 'PATCH', url, headers, body }, mapper);
}

export function createDeleteRequestObservable<Body, T>(
  url: string,
  headers: Headers | null | undefined,
  mapper: (body: Body) => T,
): Observable<T> {
  return send({ method: 'DELETE', url, headers }, mapper);
}
