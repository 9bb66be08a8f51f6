import { defaultIfEmpty, type Observable, take, throwError } from 'rxjs';
import { ErrorGenerate } from '../errors/ErrorGenerate';
import type { TradingToken, TradingTokenRequest } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { get, post } from './plainRequests';
import { TradeHttpErrorCode } from './TradeHttpErrorCode';
import {
  asReceived,
  createGetRequestObservable,
  createPostRequestObservable,
  type Headers,
  type RequestBody,
} from './transport';
import { withTradingToken } from './withTradingToken';

/** Identifies the user, and proves the right to trade with a key. */
interface Credentials {
  headers: (token: TradingToken) => Headers;
  /** The error of a request that isn't sent, because the key has no tokens. */
  error: { code: TradeHttpErrorCode; message: string };
}

const tradeError = { code: TradeHttpErrorCode.TradeUnAuthorized, message: 'trade_unAuthorized' };
const swapError = { code: TradeHttpErrorCode.swapUnAuthorized, message: 'swap_unAuthorized' };

const trade: Credentials = {
  headers: ({ awsToken, tradingToken }) => ({
    Authorization: awsToken,
    'Trade-Token': tradingToken,
  }),
  error: tradeError,
};
const tradeV2: Credentials = {
  headers: ({ awsToken, tradingToken }) => ({
    Authorization: `Bearer ${awsToken}`,
    'Trade-Token': tradingToken,
  }),
  error: tradeError,
};
const tradeV3: Credentials = {
  headers: ({ tradingToken }) => ({ Authorization: `Bearer ${tradingToken}` }),
  error: tradeError,
};
const swapV2: Credentials = {
  headers: ({ awsToken, swapToken }) => ({
    Authorization: `Bearer ${awsToken}`,
    'Trade-Token': swapToken ?? '',
  }),
  error: swapError,
};
const accountAndSpot: Credentials = {
  headers: ({ awsToken, tradingToken }) => ({
    Authorization: `Bearer ${awsToken || ''}|${tradingToken || ''}`,
  }),
  error: tradeError,
};

/**
 * Sends a request with the tokens of a key, even if they are empty: the service then reports the
 * reason.
 */
function withCredentials<T>(
  url: string,
  key: TradingTokenRequest,
  { headers, error: { code, message } }: Credentials,
  send: (headers: Headers) => Observable<T>,
): Observable<T> {
  return withTradingToken(
    (rejectedToken) =>
      getTradeDependencyInstance()
        .getTradingToken(key, rejectedToken)
        .pipe(take(1), defaultIfEmpty(undefined)),
    (token) =>
      token
        ? send(headers(token))
        : throwError(() => ErrorGenerate.generateError(code, message, { url })),
  );
}

function getter(credentials: Credentials) {
  return <T>(
    url: string,
    key: TradingTokenRequest,
    params?: object | null,
    headers?: Headers | null,
  ): Observable<T> =>
    withCredentials(url, key, credentials, (added) =>
      get<T>(url, params, { ...headers, ...added }),
    );
}

function poster(credentials: Credentials) {
  return <T>(
    url: string,
    key: TradingTokenRequest,
    body?: RequestBody,
    headers?: Headers | null,
  ): Observable<T> =>
    withCredentials(url, key, credentials, (added) => post<T>(url, body, { ...headers, ...added }));
}

export const postWithTradeAuth = poster(trade);
export const postWithTradeAuthV2 = poster(tradeV2);
export const postWithTradeAuthV3 = poster(tradeV3);
export const postWithSwapAuthV2 = poster(swapV2);
export const getWithTradeAuth = getter(trade);
export const getWithTradeAuthV2 = getter(tradeV2);
export const getWithTradeAuthV3 = getter(tradeV3);
export const getWithSwapAuthV2 = getter(swapV2);

/**
 * Sends a GET request with the account token and the trading token. Emits the whole response with
 * its envelope, and adds no parameters to the URL.
 */
export function getWithAwsAndSpotAuth<T>(
  url: string,
  key: TradingTokenRequest,
  headers?: Headers | null,
): Observable<T> {
  return withCredentials(url, key, accountAndSpot, (added) =>
    createGetRequestObservable(url, { ...headers, ...added }, asReceived<T>),
  );
}

/**
 * Sends a POST request with the account token and the trading token. Emits the whole response with
 * its envelope, and adds no parameters to the URL.
 */
export function postWithAwsAndSpotAuth<T>(
  url: string,
  key: TradingTokenRequest,
  headers?: Headers | null,
  body?: RequestBody,
): Observable<T> {
  return withCredentials(url, key, accountAndSpot, (added) =>
    createPostRequestObservable(url, { ...headers, ...added }, body, asReceived<T>),
  );
}
