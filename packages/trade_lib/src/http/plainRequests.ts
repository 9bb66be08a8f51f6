/*
 * Sends GET, POST and DELETE requests and emits the unwrapped data of their responses. Each
 * function builds a `send` closure that takes the headers; it either runs at once with the
 * caller's headers or goes through `withAuthorization`, whose Authorization and Content-Type
 * override the caller's. Both paths end in `resolveResponse`, which turns a nonzero code into an
 * error. URLs must come without a query, because the parameters are appended after a "?".
 */
import { type Observable, throwError } from 'rxjs';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import { withAccountToken } from './accountToken';
import { _buildUrlWithParam } from './queryText';
import { type Answer, resolveResponse } from './responseEnvelope';
import { TradeHttpErrorCode } from './TradeHttpErrorCode';
import {
  asReceived,
  createDeleteRequestObservable,
  createGetRequestObservable,
  createPostRequestObservable,
  type Headers,
  type RequestBody,
  type RequestOptions,
} from './transport';

type Send<T> = (headers: Headers | null | undefined) => Observable<Answer<T>>;

/**
 * Adds the account token to a request, and sends it at each subscription. Requests without the
 * token are sent only once.
 */
const withAuthorization = <T>(
  send: Send<T>,
  headers: Headers | null | undefined,
  scheme: '' | 'Bearer ',
): Observable<Answer<T>> =>
  withAccountToken((token) =>
    token
      ? send({
          ...headers,
          Authorization: scheme + token,
          'Content-Type': 'application/json;charset=UTF-8',
        })
      : throwError(() =>
          ErrorGenerate.generateError(TradeHttpErrorCode.tokenUnAuthorized, 'UnAuthorized'),
        ),
  );

function getter(scheme: '' | 'Bearer ') {
  return <T>(
    url: string,
    params?: object | null,
    headers?: Headers | null,
    withToken = false,
  ): Observable<T> => {
    // The URL is built inside the closure, so an authorized request reads the device's parameters
    // anew each time it is sent.
    const send: Send<T> = (sent) =>
      createGetRequestObservable<Answer<T>, Answer<T>>(
        _buildUrlWithParam(url, params),
        sent,
        asReceived,
      );
    // Without `withToken`, `send` runs right here: the request leaves before anything subscribes.
    return resolveResponse(withToken ? withAuthorization(send, headers, scheme) : send(headers));
  };
}

function poster(scheme: '' | 'Bearer ') {
  return <T>(
    url: string,
    body?: RequestBody,
    headers?: Headers | null,
    withToken = false,
    options?: RequestOptions,
  ): Observable<T> => {
    const send: Send<T> = (sent) =>
      createPostRequestObservable<Answer<T>, Answer<T>>(
        _buildUrlWithParam(url),
        sent,
        body,
        asReceived,
        options,
      );
    return resolveResponse(withToken ? withAuthorization(send, headers, scheme) : send(headers));
  };
}

/**
 * With the token "abc", `get` and `post` send "abc" as Authorization, while `getV2` and `postV2`
 * send "Bearer abc".
 */
export const get = getter('');
export const getV2 = getter('Bearer ');
export const post = poster('');
export const postV2 = poster('Bearer ');

export function deleteRequest<T>(
  url: string,
  params?: object | null,
  headers?: Headers | null,
  withToken = false,
): Observable<T> {
  const send: Send<T> = (sent) =>
    createDeleteRequestObservable<Answer<T>, Answer<T>>(
      _buildUrlWithParam(url, params),
      sent,
      asReceived,
    );
  return resolveResponse(withToken ? withAuthorization(send, headers, 'Bearer ') : send(headers));
}
