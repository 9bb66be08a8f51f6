import { catchError, type Observable, of, type Subscription, tap } from 'rxjs';
import { FixableErrorCode } from '../http/fixAndRetry';
import { buildUrlWithCommonParams } from '../http/queryText';
import { requestWithRetry } from '../http/requestWithRetry';
import type { ResponseEnvelope } from '../http/responseEnvelope';
import {
  asReceived,
  createDeleteRequestObservable,
  createGetRequestObservable,
  createPostRequestObservable,
  type Headers,
  type RequestOptions,
} from '../http/transport';
import { withTradingToken } from '../http/withTradingToken';
import { hmac } from '../keys/hmac';
import type { TradingToken } from '../keys/TradingToken';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import type { BaseTokenManager } from './BaseTokenManager';

/** The key on whose account a signed request acts. */
export interface SigningKey {
  market: string;
  apiKey?: string;
  keyId: string;
}

export type SignedMethod = 'GET' | 'POST' | 'DELETE';

const senders = {
  GET: <T>(url: string, headers: Headers) =>
    createGetRequestObservable<T, T>(url, headers, asReceived),
  POST: <T>(url: string, headers: Headers, body: string, options?: RequestOptions) =>
    createPostRequestObservable<T, T>(url, headers, body, asReceived, options),
  DELETE: <T>(url: string, headers: Headers) =>
    createDeleteRequestObservable<T, T>(url, headers, asReceived),
};

/** Encodes coin names in other scripts before signing: the signature must match the URL as sent. */
const encodeNonAscii = (url: string) => url.replace(/[^!-~]+/g, encodeURIComponent);

/**
 * The signed part of a URL: path and query. For plain http it includes the host, because the
 * services only remove "https://" before they search for the first "/".
 */
function signedPath(url: string): string {
  const rest = url.startsWith('https') ? url.slice('https://'.length) : url;
  return rest.slice(rest.indexOf('/'));
}

/** Sends requests that carry a key's trading token and a signature made with its API secret. */
export class Signer {
  /** How far this device's clock is ahead of the services', in milliseconds. */
  recvTimestamp = 0;
  private measurement?: Subscription;

  constructor(readonly clientTradingTokenManager: BaseTokenManager) {}

  serviceTime(): number {
    return Date.now() - this.recvTimestamp;
  }

  init(): void {
    this.updateRecvTimestamp();
  }

  /** Measures the clock offset again, with retries until the service answers. */
  updateRecvTimestamp(): void {
    this.measurement?.unsubscribe();
    this.measurement = requestWithRetry(() => this.measureOffset(), {
      name: 'updateRecvTimestamp',
    }).subscribe();
  }

  private measureOffset(): Observable<number> {
    const { publicApiHost } = getTradeDependencyInstance().getRunTimeHost();
    return createGetRequestObservable(
      `${publicApiHost}/timestamp/`,
      null,
      ({ data }: ResponseEnvelope<{ timestamp: number }>) => {
        const offset = Date.now() - data.timestamp;
        if (!Number.isFinite(offset)) throw new Error('the answer holds no time');
        return offset;
      },
    ).pipe(
      tap((offset) => {
        this.recvTimestamp = offset;
      }),
    );
  }

  /**
   * Calls the trade RPC service, whose signatures cover the whole URL. Emits the whole response.
   */
  getSignRequest<T>(
    key: SigningKey,
    method: SignedMethod,
    path: string,
    body = '',
    options?: RequestOptions,
  ): Observable<T> {
    return this.withToken(key, { account: 'spot' }, (token) => {
      if (method === 'DELETE') throw `${method} is not supported`;
      const { commonParam, ...hosts } = getTradeDependencyInstance().getRunTimeHost();
      const signedHost = hosts.TRADE_RPC_SIGN_HOST ?? hosts.TRADE_RPC_HOST;
      const signedUrl = buildUrlWithCommonParams(signedHost + path, commonParam);
      return senders[method]<T>(
        buildUrlWithCommonParams(hosts.TRADE_RPC_HOST + path, commonParam),
        {
          Authorization: token.awsToken,
          'Trade-Token': token.tradingToken,
          ...this.sign(method, signedUrl, body, token.apiSecret),
        },
        body,
        options,
      );
    });
  }

  /** Calls the spot, futures and wallet services, whose signatures cover path and query. */
  getSignRequestV2<T>(
    key: SigningKey,
    method: SignedMethod,
    url: string,
    body = '',
  ): Observable<T> {
    const isSwap = url.includes('/fapi');
    return this.withToken(key, { account: isSwap ? 'swap' : 'spot' }, (token) => {
      const { commonParam } = getTradeDependencyInstance().getRunTimeHost();
      const fullUrl = encodeNonAscii(buildUrlWithCommonParams(url, commonParam));
      const [tradingToken = '', secret] = isSwap
        ? [token.swapToken, token.swapApiSecret]
        : [token.tradingToken, token.apiSecret];
      return senders[method]<T>(
        fullUrl,
        {
          Authorization: `Bearer ${tradingToken}`,
          ...this.sign(method, signedPath(fullUrl), body, secret),
        },
        body,
      );
    });
  }

  private withToken<T>(
    { market, apiKey, keyId }: SigningKey,
    { account }: { account: 'spot' | 'swap' },
    request: (token: TradingToken) => Observable<T>,
  ): Observable<T> {
    const isSwap = account === 'swap';
    return withTradingToken(
      (rejectedToken) =>
        this.clientTradingTokenManager.requestTradingBotToken(
          isSwap,
          market,
          apiKey,
          keyId,
          rejectedToken,
        ),
      request,
      { [FixableErrorCode.time]: () => this.measureOffset().pipe(catchError(() => of(0))) },
    );
  }

  private sign(
    method: SignedMethod,
    address: string,
    body: string,
    secret: TradingToken['apiSecret'],
  ): Headers {
    const Timestamp = String(this.serviceTime());
    const signedBody = method === 'POST' ? body : '';
    return { Timestamp, Signature: hmac(method + address + signedBody + Timestamp, secret) };
  }
}
