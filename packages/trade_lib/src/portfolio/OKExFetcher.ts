/*
 * Reads OKEx balances with signed HTTP requests that are built here. A balance request first gets
 * a nonce, which is the exchange's time, then signs timestamp, method and path, and sends the
 * signature in headers through `fetch`. The difference between the exchange's clock and the
 * device's is state of the fetcher, so later requests need no further time request. Rows of the
 * funding wallet and the spot account become `AccountBalance` records and are merged by currency.
 * A failed balance request reaches the subscriber as a `FetchError` that names the path.
 */
import {
  catchError,
  concatMap,
  defer,
  map,
  type Observable,
  of,
  tap,
  throwError,
  timer,
} from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import { exchangeHosts } from '../exchangeClients/exchangeHosts';
import { Requests } from '../http/Requests';
import { URLTool } from '../http/URLTool';
import { hmac } from '../keys/hmac';
import { SafeDecimal } from '../numbers/SafeDecimal';
import { BaseFetcher } from './BaseFetcher';
import { ExchangeName } from './ExchangeName';
import type { AccountBalance, FetchError, FetchKeyInfo } from './Fetcher';

type HeaderList = { key: string; value: string }[];

const formHeaders: HeaderList = [
  { key: 'Content-Type', value: 'application/x-www-form-urlencoded' },
];

/** Sends requests to an exchange without the library of exchange clients. */
export abstract class FetcherCustomize extends BaseFetcher {
  /**
   * For GET, `body` is a query string that is appended to the URL; for POST it is sent as the
   * request body. A positive `delay` puts a timer of that many milliseconds before the request.
   */
  fetch(
    endpoint: string,
    path: string,
    method: string,
    body = '',
    delay = 0,
    headers = formHeaders,
  ): Observable<string> {
    // Thrown at the call itself, not through the returned stream; inside an operator such as
    // `concatMap`, RxJS turns it into a stream error.
    if (method !== 'GET' && method !== 'POST') throw `Unsupported method: ${method}`;
    const url = endpoint + path;
    const request = Requests._request(
      method === 'GET'
        ? { method, url: URLTool.concat(url, body), headers }
        : { method, url, headers, body },
    );
    return delay > 0 ? timer(delay).pipe(concatMap(() => request)) : request;
  }
}

/** Signs requests with the exchange's time, which is fetched once. */
export abstract class NonceFetcher extends FetcherCustomize {
  /** Exchange time minus device time, in milliseconds. */
  nonceOffset?: number;

  abstract fetchNonce(): Observable<number>;

  /**
   * `defer` makes the check for a stored offset run at subscription, not when the stream is built.
   * With exchange time 10000 and device time 9400 the offset is 600, so a nonce taken at device
   * time 9900 is 10500.
   */
  nonce(): Observable<number> {
    return defer(() =>
      this.nonceOffset === undefined
        ? this.fetchNonce().pipe(
            tap((nonce) => {
              this.nonceOffset = nonce - Date.now();
            }),
          )
        : of(Date.now() + this.nonceOffset),
    );
  }
  resetNonce(): void {
    // Makes the next subscription to `nonce()` fetch the time again.
    this.nonceOffset = undefined;
  }
}

const paths = {
  time: '/api/general/v3/time',
  account_wallet: '/api/account/v3/wallet',
  account: '/api/spot/v3/accounts',
} as const;

/** Signed requests carry the exchange's time plus eight hours. */
const SIGNED_TIME_OFFSET_MS = 8 * 60 * 60 * 1000;

interface AccountRow {
  currency: string;
  available: string;
  hold: string;
  balance: string;
}

/**
 * Decimal addition keeps sums exact: 0.1 + 0.2 gives 0.3, where plain numbers give
 * 0.30000000000000004.
 */
const sum = (a: number, b: number) => SafeDecimal.add(a, b).toNumber();

const addBalances = (a: AccountBalance, b: AccountBalance): AccountBalance => ({
  currency: a.currency,
  free: sum(a.free, b.free),
  used: sum(a.used, b.used),
  total: sum(a.total, b.total),
});

export class OKExFetcher extends NonceFetcher {
  constructor(
    keyInfo?: FetchKeyInfo,
    readonly isCN = false,
  ) {
    super(keyInfo);
  }

  override exchangeName(): string {
    return ExchangeName.OKEX;
  }

  /** Fetches the balances of the funding wallet and of the spot account, and adds them up. */
  override fetchBalance(): Observable<AccountBalance[]> {
    // The account is requested after the wallet has answered. By then the clock offset is stored,
    // so the second request reuses it instead of fetching the time again.
    return this.fetchAccountWallet().pipe(
      concatMap((wallet) =>
        this.fetchAccount().pipe(
          map((account) => {
            // A `Map` keeps the order of first insertion, so currencies of the wallet come first.
            // BTC 1 in the wallet and BTC 2 in the account end as one row with 3.
            const merged = new Map<string, AccountBalance>();
            for (const row of [...wallet, ...account]) {
              const other = merged.get(row.currency);
              merged.set(row.currency, other ? addBalances(other, row) : row);
            }
            return [...merged.values()];
          }),
        ),
      ),
    );
  }

  fetchAccountWallet(): Observable<AccountBalance[]> {
    return this.balancesAt(paths.account_wallet);
  }
  fetchAccount(): Observable<AccountBalance[]> {
    return this.balancesAt(paths.account);
  }
  private balancesAt(path: string): Observable<AccountBalance[]> {
    return this.nonce().pipe(
      concatMap((nonce) =>
        this._fetchAuthorize(this.keyInfo, this._endpoint(), path, 'GET', { nonce }),
      ),
      map((text) => {
        const answer = JSON.parse(text);
        // A successful answer is an array, which has neither name; an error is an object that has
        // them. Throwing the raw text lets `_onError` parse code and message out of it.
        if ('code' in answer || 'message' in answer) throw text;
        // Amounts arrive as strings. The filter drops currencies with a total of zero, and also
        // those whose total isn't a number, as NaN > 0 is false.
        return (answer as AccountRow[])
          .map(({ currency, available, hold, balance }) => ({
            currency,
            free: Number(available),
            used: Number(hold),
            total: Number(balance),
          }))
          .filter(({ total }) => total > 0);
      }),
      catchError((failure: unknown) => throwError(() => this._onError(failure, path))),
    );
  }

  override fetchNonce(): Observable<number> {
    return this.fetch(this._endpoint(), paths.time, 'GET').pipe(
      map((text) => {
        // `epoch` is in seconds and may have a fraction: "1.5" becomes 1500 ms, and 28801500 once
        // the eight hours are added.
        const time = Math.trunc(Number(JSON.parse(text).epoch) * 1000);
        if (Number.isNaN(time)) throw text;
        return time + SIGNED_TIME_OFFSET_MS;
      }),
      catchError(() => of(Date.now())),
    );
  }

  _fetchAuthorize(
    keyInfo: FetchKeyInfo | undefined,
    endpoint: string,
    path: string,
    method: string,
    { nonce, ...params }: { nonce: number; [name: string]: unknown },
  ): Observable<string> {
    // The same string is signed and sent as a header, so it is built once. A nonce of 28801500
    // gives "28801.5".
    const timestamp = String(nonce / 1000);
    const query = URLTool.toString(params);
    const { apiKey = '', apiSecret = '', phrase } = keyInfo ?? {};
    // For GET, path and query are signed in the form in which `fetch` puts them into the URL.
    // `nonce` was taken out of `params` above, so it doesn't appear in the query.
    const signature = this._sign(apiSecret, timestamp, method, URLTool.concat(path, query), '');
    const headers = this._header(apiKey, signature, timestamp, phrase);
    return this.fetch(endpoint, path, method, query, 0, headers);
  }
  _sign(secret: string, timestamp: string, method: string, path: string, body: string): string {
    return hmac(timestamp + method + path + body, secret);
  }
  _header(apiKey: string, signature: string, timestamp: string, phrase = ''): HeaderList {
    return [
      { key: 'Accept', value: 'application/json' },
      { key: 'Content-type', value: 'application/json; charset=UTF-8' },
      { key: 'OK-ACCESS-KEY', value: apiKey },
      { key: 'OK-ACCESS-SIGN', value: signature },
      { key: 'OK-ACCESS-TIMESTAMP', value: timestamp },
      { key: 'OK-ACCESS-PASSPHRASE', value: phrase },
    ];
  }
  _endpoint(): string {
    return this.isCN ? exchangeHosts.okex.restInChina : exchangeHosts.okex.rest;
  }

  /**
   * Accepts a failed request, whose `_response` holds the body, as well as the bare text thrown by
   * `balancesAt`. A body with code 50113 gives the status code "50113"; without a code both status
   * fields stay unset.
   */
  _onError(failure: unknown, queryPath: string): FetchError {
    const responseBody = String(memberOf(failure, '_response') || failure);
    const error: FetchError = { exchange: this.exchangeName(), queryPath, responseBody };
    try {
      const { code, message } = JSON.parse(responseBody);
      if (code !== undefined) {
        error.statusCode = String(code);
        error.statusMessage = message;
      }
    } catch {
      // An error page of a proxy isn't JSON, and has no code.
    }
    return error;
  }
}
