/*
 * Sends the requests of REST clients and turns responses into values, or failures into error
 * records. A client wraps a `_request` call in `answerOf`, which parses the text and hands it to
 * the client's own `read` function. A failed request, invalid JSON and a response that `read`
 * refuses all end in `_parseError`, which asks `resolveMarketError` for the exchange's reason. The
 * query and order methods here throw when called, not through an observable, so a `catchError` on
 * their result can't catch that.
 */
import { catchError, defer, map, type Observable, switchMap, throwError, timer } from 'rxjs';
import { FailedRequest, Requests } from '../../http/Requests';
import { URLTool } from '../../http/URLTool';
import { Console } from '../Console';
import { parseOrUndefined } from '../parseOrUndefined';
import type * as records from './clientRecords';

type HeaderList = { key: string; value: string }[];

/**
 * The return type `never` lets the methods below return this call whatever observable they
 * declare. It throws a plain string, so `instanceof Error` is false for it.
 */
const unsupported = (): never => {
  throw 'Unsupported!';
};

/** Base of our own REST clients. Methods that a client doesn't override throw immediately. */
export abstract class BaseAPI {
  constructor(readonly uriConfig: records.URIConfig) {}

  abstract exchangeName(): string;
  abstract createPair(base: string, quote: string): records.ClientPair;
  abstract resolveSymbol(symbol: string): records.ClientPair;

  queryServerTime(): Observable<number> {
    return unsupported();
  }
  querySymbolInfo(): Observable<records.ClientSymbolInfo[]> {
    return unsupported();
  }
  queryTicker(_pair: records.ClientPair): Observable<records.ClientTicker> {
    return unsupported();
  }
  queryDepth(_pair: records.ClientPair): Observable<records.ClientDepth> {
    return unsupported();
  }
  queryTrade(_pair: records.ClientPair, _count = 1): Observable<records.ClientTrade[]> {
    return unsupported();
  }
  queryBalance(): Observable<records.ClientBalance[]> {
    return unsupported();
  }
  queryOrderById(_ids: readonly string[]): Observable<records.ClientOrder[]> {
    return unsupported();
  }
  queryOpenOrder(_pair: records.ClientPair): Observable<records.ClientOrder[]> {
    return unsupported();
  }
  queryCloseOrder(_pair: records.ClientPair): Observable<records.ClientOrder[]> {
    return unsupported();
  }
  createOrder(_request: records.ClientOrderRequest): Observable<string> {
    return unsupported();
  }
  cancelOrder(_request: records.ClientCancelRequest): Observable<string> {
    return unsupported();
  }

  /** Reads the exchange's error from a response, if the client knows the format. */
  resolveMarketError(_text: string): unknown {
    return undefined;
  }

  /**
   * Builds a new record from the current configuration on each call, and returns `undefined` if
   * there's no account.
   */
  accountKey(): records.ClientAccountKey | undefined {
    const account = this.uriConfig?.account;
    return account && { key: account.key, secret: account.secret, extra: account.extra };
  }
  /**
   * Throws if the key is missing or incomplete. `secret` and `extra` may be absent, but not empty.
   */
  checkAccountKey(): void {
    const account = this.accountKey();
    if (!account) throw new Error('User API is undefined.');
    if (!account.key) throw new Error('Invalid API key.');
    if (account.secret === '') throw new Error('Invalid API secret.');
    if (account.extra === '') throw new Error('Invalid API extra.');
  }

  _milliseconds(): number {
    return Date.now();
  }
  /**
   * Goes through `_milliseconds`, so a client that overrides that method to correct its clock
   * shifts the seconds as well. Rounds down: 1999 ms gives 1.
   */
  _seconds(): number {
    return Math.floor(this._milliseconds() / 1000);
  }

  /** Sends a request. `params` is the query of a GET, and the body of any other request. */
  _request(
    endpoint: string,
    path: string,
    method: string,
    params = '',
    headers?: HeaderList,
    delay = 0,
  ): Observable<string> {
    const isGet = method === 'GET';
    // Only a GET carries `params` in its URL; for other methods they go into the body.
    const url = isGet ? URLTool.concat(endpoint + path, params) : endpoint + path;
    const request = Requests._request({ method, url, headers, body: isGet ? '' : params });
    // `params` are fixed before the delay starts, so a timestamp in them is already older by
    // `delay` milliseconds when the request goes out.
    return delay > 0 ? timer(delay).pipe(switchMap(() => request)) : request;
  }

  /** Reads a response. Fails if `read` returns `undefined`: the exchange then reports an error. */
  protected answerOf<Answer, T>(
    path: string,
    request: () => Observable<string>,
    read: (answer: Answer) => T | undefined,
  ): Observable<T> {
    // `defer` calls `request` anew for each subscription, so a retry builds a new request. It also
    // turns an exception thrown inside `request` into an error of the observable, which then
    // reaches `_parseError`.
    return defer(request).pipe(
      map((text) => {
        // Only `undefined` marks an error; null, 0 or an empty list from `read` counts as a valid
        // result. The parsed JSON isn't checked against `Answer`.
        const value = read(JSON.parse(text));
        // Throw the raw response: `_parseError` reads the reason from it.
        if (value === undefined) throw text;
        return value;
      }),
      catchError((failure: unknown) => throwError(() => this._parseError(path, failure))),
    );
  }

  /**
   * Builds the record from a raw response, a failed request or any other error. A failed request
   * also keeps its HTTP status and body.
   */
  _parseError(path: string, failure: unknown): records.ClientErrorRecord {
    const record: records.ClientErrorRecord = { exchange: this.exchangeName(), path };
    // A thrown string may be a response or a plain message. A message such as `Unsupported!` isn't
    // JSON, so it ends up unchanged in `message`.
    let answer = typeof failure === 'string' ? parseOrUndefined(failure) : undefined;
    if (failure instanceof FailedRequest) {
      record.httpError = { status: failure.status, body: failure.responseText };
      answer = parseOrUndefined(failure.responseText);
    }
    // Tests for a truthy value, so a response of `null`, `0` or `""` is treated like text that
    // isn't JSON.
    if (answer) {
      const text = JSON.stringify(answer);
      // If the client doesn't recognise the error format, the whole response becomes the message,
      // so the reason isn't lost.
      const marketError = this.resolveMarketError(text);
      if (marketError === undefined) record.message = text;
      else record.marketError = marketError;
    } else {
      record.message = String(failure);
    }
    Console.tag('ClientAPI', `Error: ${JSON.stringify(record)}`);
    return record;
  }
}
