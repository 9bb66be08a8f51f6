/*
 * Talks to the TopOne exchange, whose account requests carry a temporary token instead of a
 * signature. `_getToken` takes the exchange's time, reuses the stored token while it is young
 * enough, and otherwise signs a request for a new one. `call` puts the token in front of the
 * parameters, and `callOrThrow` also turns an error in the answer into a `ProviderError`. When the
 * exchange reports an expired token, `_newError` clears it, and `retryWithNewToken` then repeats
 * the request. The instance keeps the clock offset, the token and the time of its request.
 */
import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { concatMap, defer, forkJoin, map, type Observable, of, retry, throwError } from 'rxjs';
import { memberOf } from '../../checks/fromOutside';
import { Requests, RequestUtils } from '../../http/Requests';
import { plainNumber } from '../../numbers/plainNumber';
import { exchangeHosts } from '../exchangeHosts';
import * as helpers from './providerHelpers';
import type * as records from './TradeDataProvider';

interface CallError {
  code: number;
  message: string;
}

/**
 * An absent or null `error` means success, and only then is `result` meaningful.
 */
interface Answer<Result> {
  error?: CallError | null;
  result: Result;
}

/**
 * Side and type are numeric codes, and amounts are decimal strings; `commonFields` and `typeOf`
 * translate them.
 */
interface OpenRow {
  id: number;
  market: string;
  side: number;
  type: number;
  amount: string;
  price: string;
  deal_stock: string;
}

/**
 * Closed orders name their id and type differently from open ones, hence the two omitted fields.
 * They also have the traded value and a final status.
 */
interface PastRow extends Omit<OpenRow, 'id' | 'type'> {
  order_id: number;
  t: number;
  deal_money: string;
  status: number | string;
}

const TOKEN_EXPIRED = 10003;
const NO_FUNDS = 10020;
const ORDER_TOO_SMALL = 10021;
const TOO_MANY_REQUESTS = 10027;

/**
 * In seconds, like `tokenTime` and the result of `getServerTime`.
 */
const TOKEN_LIFETIME_SECONDS = 3600;
const DAY_SECONDS = 86_400;
/**
 * The number of records asked for in each list of orders, open or past.
 */
const PAGE_SIZE = 10;
/**
 * A fraction, so 0.002 means 0.2 percent.
 */
const FEE_RATE = 0.002;

const sell = 1;
const buy = 2;

/**
 * A fixed list of pairs with their decimals: BTC becomes BTC/USDT with 6 decimals for the price
 * and 6 for the amount. `queryAllTradePairs` hands out this same array each time, so callers must
 * not change it.
 */
const pairs = Object.entries({
  BTC: 6,
  ETH: 6,
  BNB: 5,
  OMG: 4,
  HT: 5,
  BTM: 4,
  ZIL: 0,
  ONE: 0,
  TRX: 0,
}).map(([base, amount_decimal]) => ({ base, quote: 'USDT', price_decimal: 6, amount_decimal }));

const nameOf = ({ base, quote }: records.TradePair) => `${base}/${quote}`;

const commonFields = (row: Omit<OpenRow, 'id' | 'type'>) => {
  // Reverses `nameOf`: 'BTC/USDT' gives base 'BTC' and quote 'USDT'. `clearPendingOrders` compares
  // these parts with the caller's pair, so upper and lower case matter.
  const [base, quote] = row.market.split('/');
  return {
    base,
    quote,
    operation: row.side === sell ? ('sell' as const) : ('buy' as const),
    quantity: Number(row.amount),
    price: Number(row.price),
    filled_amount: Number(row.deal_stock),
  };
};

const typeOf = (code: number) => (code === 1 ? 'limit' : 'market');

export class TopOne implements records.TradeDataProvider {
  /**
   * Exchange time minus device time, in milliseconds; undefined until the exchange's time is
   * fetched.
   */
  timestampOffset?: number | null;
  /**
   * Null after the exchange has called it expired, and undefined before the first request. Both
   * make `_getToken` fetch a new one.
   */
  token?: string | null;
  /** The exchange's time when the token was requested, in seconds since 1970. */
  tokenTime = 0;

  constructor(readonly apiKey?: records.ClientApiKey) {}

  _newError({ code, message }: CallError): records.ProviderError {
    // This side effect is what makes a retry useful. An expiry error that didn't pass through here
    // would leave the old token in place, and the retry would send it again.
    if (code === TOKEN_EXPIRED) this.token = null;
    if (code === TOO_MANY_REQUESTS) return { status: 'freqLimit', code, message };
    return { status: code === NO_FUNDS ? 'insufficientBalance' : 'other', code, message };
  }

  _request<Result>(method: string, url: string, call?: object): Observable<Result> {
    const body = call ? JSON.stringify(call) : '';
    const request = { method, url, headers: helpers.jsonHeader, body };
    return Requests._request(request).pipe(map((text) => helpers.parseAnswer<Result>(text)));
  }

  /**
   * Leaves an error in the answer for the caller to judge. `_cancelOrders` needs this, because it
   * reports most errors as false.
   */
  private call<Result>(method: string, params: unknown[], path = '/'): Observable<Answer<Result>> {
    return this._getToken().pipe(
      concatMap((token) =>
        this._request<Answer<Result>>('POST', exchangeHosts.topOne.trade + path, {
          method,
          params: [token, ...params],
          id: 0,
        }),
      ),
    );
  }
  private callOrThrow<Result>(
    method: string,
    params: unknown[],
    path?: string,
  ): Observable<Result> {
    return this.call<Result>(method, params, path).pipe(
      map(({ error, result }) => {
        if (error) throw this._newError(error);
        return result;
      }),
    );
  }
  /**
   * Retries with a new token when the old one has expired. Safe for orders: the exchange rejects
   * the call before it acts.
   */
  private retryWithNewToken<T>(request: () => Observable<T>): Observable<T> {
    // `defer` calls `request` again for each attempt, so the token is looked up again too. With a
    // count of 3, there are at most four attempts. `of(true)` starts the next one at once, and
    // other errors end the retrying.
    return defer(request).pipe(
      retry({
        count: 3,
        delay: (failure: unknown) =>
          memberOf(failure, 'code') === TOKEN_EXPIRED ? of(true) : throwError(() => failure),
      }),
    );
  }

  /**
   * Emits whole seconds, although the stored offset is in milliseconds.
   */
  getServerTime(): Observable<number> {
    return defer(() => {
      if (this.timestampOffset) {
        return of(Math.floor((Date.now() + this.timestampOffset) / 1000));
      }
      const url = `${exchangeHosts.topOne.server}/api/time`;
      return this._request<{ data: { time: number } }>('GET', url).pipe(
        map(({ data: { time } }) => {
          // The exchange's seconds are scaled to milliseconds before subtracting: a time of
          // 1700000005 while the device shows 1700000000000 ms gives an offset of 5000.
          this.timestampOffset = time * 1000 - Date.now();
          return time;
        }),
      );
    });
  }

  _getToken(): Observable<string> {
    return this.getServerTime().pipe(
      concatMap((time) => {
        // A token requested at 1000 is reused until 4599; at 4600 its age is 3600 and a new one is
        // fetched. Both times come from the exchange's clock, so a wrong device clock doesn't
        // distort the age.
        const isValid = time - this.tokenTime < TOKEN_LIFETIME_SECONDS;
        return this.token && isValid ? of(this.token) : this.fetchToken(time);
      }),
    );
  }
  private fetchToken(time: number): Observable<string> {
    this.tokenTime = time;
    const random = RequestUtils.randomInt(100_000, 999_999);
    const { apiKey: appid, secretKey } = this.apiKey ?? {};
    // The secret goes into the signed text but not into the address. `random` and `time` must be
    // the same values in both, and the order of the three parts is fixed.
    const signed = utf8ToBytes(`appkey=${secretKey}&random=${random}&time=${time}`);
    const url = RequestUtils.buildUrl(`${exchangeHosts.topOne.server}/api/apiToken`, [
      { key: 'appid', value: appid },
      { key: 'time', value: time },
      { key: 'random', value: random },
      { key: 'sig', value: bytesToHex(md5(signed)) },
    ]);
    type TokenAnswer = { error_code: number; data: { apitoken: string } | string };
    return this._request<TokenAnswer>('GET', url).pipe(
      map(({ error_code: code, data }) => {
        // `data` is an object with the token on success and may be a plain text on failure.
        // Checking the type as well as the code lets `data.apitoken` be read below.
        if (code !== 0 || typeof data === 'string') {
          const failure: records.ProviderError = { status: 'other', code, message: String(data) };
          throw failure;
        }
        this.token = data.apitoken;
        return data.apitoken;
      }),
    );
  }

  validApiKey(): Observable<string> {
    // Getting a token proves the key. If a young token is already stored, it is emitted without
    // asking the exchange for a new one.
    return this._getToken();
  }
  queryAllTradePairs(): Observable<records.TradePair[]> {
    return of(pairs);
  }
  /** Returns a trade without a price, because the exchange has no request for trades. */
  queryLatestTrade(): Observable<records.LatestTrade> {
    return of({ isBuy: true, price: Number.NaN });
  }
  queryLatestDepth(pair: records.TradePair): Observable<records.LatestDepth> {
    type Book = Record<'bids' | 'asks', [string | number][]>;
    // Prices are public, so this request is built by hand: `call` would fetch a token and put it
    // in front of the parameters. An empty side of the book gives NaN.
    const call = { method: 'depth.query', params: [nameOf(pair), 1], id: 0 };
    return this._request<Answer<[Book]>>('POST', exchangeHosts.topOne.depth, call).pipe(
      map(({ result: [{ bids, asks }] }) => ({
        bidPrice: Number(bids[0]?.[0] ?? Number.NaN),
        askPrice: Number(asks[0]?.[0] ?? Number.NaN),
      })),
    );
  }

  queryBalances(): Observable<records.CurrencyBalance[]> {
    type Row = Record<'asset' | 'total' | 'available' | 'freeze', string>;
    return this.retryWithNewToken(() => this.callOrThrow<Row[]>('balance.query', [])).pipe(
      map((rows) =>
        rows.map(({ asset, total, available, freeze }) => ({
          currency: asset.toUpperCase(),
          amount: Number(total),
          available: Number(available),
          frozen: Number(freeze),
        })),
      ),
    );
  }

  /**
   * Doesn't retry by itself. `queryOrdersById` and `clearPendingOrders` wrap it in
   * `retryWithNewToken`, and a second retry inside would multiply the attempts.
   */
  queryPendingOrders(): Observable<records.OrderData[]> {
    return this.callOrThrow<{ records: OpenRow[] }>('order.query', [0, PAGE_SIZE]).pipe(
      map((page) =>
        page.records.map((row) => {
          const fields = commonFields(row);
          // The status is derived from the filled amount: 0.4 gives 'traded-part' and 0 gives
          // 'waiting'.
          const status = fields.filled_amount > 0 ? 'traded-part' : 'waiting';
          return { id: String(row.id), type: typeOf(row.type), ...fields, status };
        }),
      ),
    );
  }
  queryHistoryOrders(base: string, quote: string): Observable<records.OrderData[]> {
    return this.getServerTime().pipe(
      concatMap((now) => {
        // Covers the last 24 hours on the exchange's clock: with `now` at 1700000000, the range
        // starts at 1699913600. Older orders aren't found.
        const params = [nameOf({ base, quote }), now - DAY_SECONDS, now, 0, PAGE_SIZE];
        return this.callOrThrow<{ records: PastRow[] }>('order.history', params, '/history/');
      }),
      map((page) =>
        page.records.map((row) => ({
          id: String(row.order_id),
          type: typeOf(row.t),
          ...commonFields(row),
          filled_value: Number(row.deal_money),
          status: Number(row.status) === 2 ? 'traded' : 'canceled',
        })),
      ),
    );
  }

  queryOrdersById(
    ids: readonly string[],
    base: string,
    quote: string,
  ): Observable<records.OrderData[]> {
    // An order is in the first list while it is open and in the second once it is closed, so both
    // are needed. They share one retry, which fetches both again after an expired token.
    const lists = () => forkJoin([this.queryPendingOrders(), this.queryHistoryOrders(base, quote)]);
    return this.retryWithNewToken(lists).pipe(
      map((orders) => orders.flat().filter(({ id }) => ids.includes(String(id)))),
    );
  }
  /**
   * Fetches one order. Returns a list with this order, or an empty list when the exchange doesn't
   * find it.
   */
  queryOrderById(base: string, quote: string, id: string): Observable<records.OrderData[]> {
    // Here the id is the last argument, after the pair, while `queryOrdersById` takes the ids
    // first.
    return this.queryOrdersById([id], base, quote);
  }

  commitOrder(order: records.NewOrderData): Observable<string> {
    const { operation, type, quantity, price } = order;
    helpers.checkOperation(operation);
    helpers.checkType(type);
    const pairAndSide = [nameOf(order), operation === 'sell' ? sell : buy];
    // A market order is sent without the caller's price. The order is built in a function so that
    // `retryWithNewToken` can send it again with a new token.
    const placeOrder = () => {
      if (type === 'market') {
        const params = [...pairAndSide, quantity, 0];
        return this.callOrThrow<{ id: number }>('order.market', params);
      }
      const params = [...pairAndSide, plainNumber(quantity), plainNumber(price), 0];
      return this.callOrThrow<{ id: number }>('order.limit', params);
    };
    return this.retryWithNewToken(placeOrder).pipe(map(({ id }) => id.toString()));
  }

  _cancelOrders(ids: readonly string[], base: string, quote: string): Observable<boolean> {
    // Answers at once when there is nothing to cancel. `clearPendingOrders` relies on this when
    // the pair has no open orders.
    if (!ids?.length) return of(true);
    // The ids follow the pair in one flat list: ['12', '34'] gives ['BTC/USDT', 12, 34]. `call`
    // then adds the token in front.
    const params = [nameOf({ base, quote }), ...ids.map(Number)];
    return this.retryWithNewToken(() =>
      this.call('order.cancel', params).pipe(
        map(({ error }) => {
          // Only an expired token is thrown, since that is the one error a retry can cure. Passing
          // it through `_newError` also clears the token. Other errors of the exchange become
          // false.
          if (error?.code === TOKEN_EXPIRED) throw this._newError(error);
          return !error;
        }),
      ),
    );
  }
  cancelOrderById(id: string, base: string, quote: string): Observable<null> {
    // Drops the boolean. A caller that must know whether the exchange accepted the cancel has to
    // use `_cancelOrders`.
    return this._cancelOrders([id], base, quote).pipe(map(() => null));
  }
  clearPendingOrders(base: string, quote: string): Observable<boolean> {
    return this.retryWithNewToken(() => this.queryPendingOrders()).pipe(
      concatMap((orders) => {
        // The list of open orders isn't limited to one pair, so orders of other pairs must be
        // removed here or they would be cancelled too.
        const ofPair = orders.filter((order) => order.base === base && order.quote === quote);
        return this._cancelOrders(
          ofPair.map(({ id }) => String(id)),
          base,
          quote,
        );
      }),
    );
  }

  /**
   * Lets callers compare this with the `code` of a failed order to see that the order was too
   * small.
   */
  getLessThanOrderLimitCode(): number {
    return ORDER_TOO_SMALL;
  }
  /** Always false: two keys of this exchange count as one account. */
  supportMultiAccount(): boolean {
    return false;
  }
  getConsumedFee(orders: readonly records.OrderData[]): number {
    return helpers.feesAtRate(orders, FEE_RATE);
  }
}
