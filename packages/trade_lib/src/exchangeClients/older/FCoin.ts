/*
 * Talks to the FCoin exchange over HTTP and signs the requests that concern an account. A signed
 * request first gets the exchange's time, then signs method, address, time and fields, and sends
 * them. The difference between the two clocks is stored in `timestampOffset`, which is the only
 * state that changes; a clock error clears it, so that the next signed request fetches the time
 * again. Answers arrive in an envelope, and `dataOf` either unwraps it or throws a
 * `ProviderError`, except for cancels, which judge the status themselves.
 */
import { utf8ToBytes } from '@noble/hashes/utils.js';
import { base64 } from '@scure/base';
import { concatMap, defer, forkJoin, map, type Observable, of } from 'rxjs';
import { type RequestParam, Requests, RequestUtils } from '../../http/Requests';
import { hmac } from '../../keys/hmac';
import { plainNumber } from '../../numbers/plainNumber';
import { exchangeHosts } from '../exchangeHosts';
import * as helpers from './providerHelpers';
import type * as records from './TradeDataProvider';

/**
 * The exchange wraps its answers in this. A status of 0 means success; other values are error
 * codes, explained by `msg` if it is present.
 */
interface Envelope<Data> {
  status: number;
  msg?: string;
  data: Data;
}

/**
 * Amounts arrive as decimal strings, and `orderOf` turns them into numbers.
 */
interface OrderRow {
  id: string;
  side: 'buy' | 'sell';
  type: string;
  amount: string;
  price: string;
  filled_amount: string;
  executed_value: string;
  fill_fees: string;
  state: string;
}

/**
 * A partly filled order that was then cancelled counts as 'traded-part', so that its filled amount
 * isn't overlooked. A cancel still in progress already counts as 'canceled'. For a state not
 * listed here, the order's status is undefined.
 */
const states: ReadonlyMap<string, records.OrderDataStatus> = new Map([
  ['submitted', 'waiting'],
  ['partial_filled', 'traded-part'],
  ['partial_canceled', 'traded-part'],
  ['filled', 'traded'],
  ['canceled', 'canceled'],
  ['pending_cancel', 'canceled'],
]);

// Error codes of the exchange.
const WRONG_CLOCK = 401;
const TOO_MANY_REQUESTS = 429;
const NO_FUNDS = 1016;
/**
 * Answer to a cancel that came too late. `cancelOrderById` treats it as success, since the order
 * is no longer open.
 */
const ORDER_ALREADY_CLOSED = 3008;
const ORDER_TOO_SMALL = 3016;

const orderOf = (row: OrderRow): records.OrderData => ({
  id: row.id,
  operation: row.side,
  type: row.type,
  quantity: Number(row.amount),
  price: Number(row.price),
  filled_amount: Number(row.filled_amount),
  filled_value: Number(row.executed_value),
  fee: Number(row.fill_fees),
  status: states.get(row.state),
});

/**
 * Meant for use inside `map`, where the thrown `ProviderError` becomes an error of the observable.
 */
const dataOf = <Data>(answer: Envelope<Data>): Data => {
  if (answer.status !== 0) throw FCoin._newError(answer);
  return answer.data;
};

export class FCoin implements records.TradeDataProvider {
  /**
   * Exchange time minus device time, in milliseconds; undefined until the exchange's time is
   * fetched.
   */
  timestampOffset?: number | null;

  constructor(readonly apiKey?: records.ClientApiKey) {}

  /**
   * Static because `dataOf` calls it without an instance. Code 429 gives 'freqLimit', 1016 gives
   * 'insufficientBalance', and other codes give 'other'; the code itself is kept for callers that
   * compare it.
   */
  static _newError({ status: code, msg: message = '' }: Envelope<unknown>): records.ProviderError {
    if (code === TOO_MANY_REQUESTS) return { status: 'freqLimit', code, message };
    return { status: code === NO_FUNDS ? 'insufficientBalance' : 'other', code, message };
  }

  private url(path: string): string {
    return `${exchangeHosts.fcoin.rest}/v2${path}`;
  }

  _request<Data>(request: Parameters<typeof Requests._request>[0]): Observable<Envelope<Data>> {
    return Requests._request(request).pipe(
      map((text) => {
        const answer = helpers.parseAnswer<Envelope<Data>>(text);
        // Only forgets the offset. The current request still fails with this answer and isn't sent
        // again, but the next signed one starts by fetching the time.
        if (answer.status === WRONG_CLOCK) this.timestampOffset = null;
        return answer;
      }),
    );
  }
  private fetchPublic<Data>(path: string, pairs: RequestParam[] = []): Observable<Data> {
    const url = RequestUtils.buildUrl(this.url(path), pairs);
    return this._request<Data>({ method: 'GET', url }).pipe(map(dataOf));
  }

  /**
   * Emits milliseconds. It must use `fetchPublic`: a signed request calls this method first, so
   * signing here would never end.
   */
  getServerTime(): Observable<number> {
    return defer(() => {
      // If the exchange is 5000 ms ahead, later calls emit the device's time plus 5000 without a
      // request. An offset of exactly 0 counts as unknown, which merely costs another request.
      if (this.timestampOffset) return of(Date.now() + this.timestampOffset);
      return this.fetchPublic<number>('/public/server-time').pipe(
        map((time) => {
          this.timestampOffset = time - Date.now();
          return time;
        }),
      );
    });
  }

  _sign(method: string, url: string, time: number, params: string): string {
    // The text starts with a string, so `+` appends the time as digits. The text is encoded as
    // base64 before the HMAC is computed over it.
    const text = base64.encode(utf8ToBytes(method + url + time + params));
    return hmac(text, this.apiKey?.secretKey ?? '', 'sha1');
  }
  private requestSigned<Data>(method: 'GET' | 'POST', path: string, fields: RequestParam[] = []) {
    // Sort the fields by name before signing them: the exchange does the same when it checks the
    // signature.
    const pairs = [...fields].sort((a, b) => (a.key < b.key ? -1 : 1));
    return this.getServerTime().pipe(
      concatMap((time) => {
        const isGet = method === 'GET';
        // For GET, the fields are in the address and are signed as part of it. For POST, the
        // address stays bare and the fields are signed as `params`.
        const url = isGet ? RequestUtils.buildUrl(this.url(path), pairs) : this.url(path);
        const params = isGet ? '' : RequestUtils.buildParamsBody(pairs);
        // The signature and the timestamp header must carry the same `time`, which is why it is
        // fetched once and passed along.
        const headers = [
          { key: 'FC-ACCESS-KEY', value: this.apiKey?.apiKey ?? '' },
          { key: 'FC-ACCESS-SIGNATURE', value: this._sign(method, url, time, params) },
          { key: 'FC-ACCESS-TIMESTAMP', value: String(time) },
          ...helpers.jsonHeader,
        ];
        // A POST signs the fields in one format and sends them as JSON. Both are built from the
        // same sorted `pairs`, so they can't differ in content.
        const body = isGet ? '' : RequestUtils.buildJsonBody(pairs);
        return this._request<Data>({ method, url, headers, body });
      }),
    );
  }

  validApiKey(): Observable<true> {
    return this.queryBalances().pipe(map(() => true));
  }

  queryAllTradePairs(): Observable<records.TradePair[]> {
    type Row = Record<'base_currency' | 'quote_currency', string> &
      Record<'price_decimal' | 'amount_decimal', number>;
    return this.fetchPublic<Row[]>('/public/symbols').pipe(
      map((rows) =>
        rows.map(({ base_currency, quote_currency, price_decimal, amount_decimal }) => ({
          base: base_currency.toUpperCase(),
          quote: quote_currency.toUpperCase(),
          price_decimal,
          amount_decimal,
        })),
      ),
    );
  }

  queryLatestDepth(pair: records.TradePair): Observable<records.LatestDepth> {
    type Book = { bids: [number]; asks: [number] };
    return this.fetchPublic<Book>(`/market/depth/L20/${helpers.lowerPair(pair)}`).pipe(
      map(({ bids, asks }) => ({ bidPrice: bids[0], askPrice: asks[0] })),
    );
  }

  queryLatestTrade(pair: records.TradePair): Observable<records.LatestTrade> {
    return this._queryTrades(pair, null, 1);
  }
  _queryTrades(pair: records.TradePair, before: string | null, limit: number) {
    // Asks for `limit` trades, but only the first one of the answer is read. An empty answer makes
    // the destructuring throw, and the observable fails.
    const query = [
      { key: 'before', value: before },
      { key: 'limit', value: limit },
    ];
    type Trade = { side: string; price: number };
    return this.fetchPublic<[Trade]>(`/market/trades/${helpers.lowerPair(pair)}`, query).pipe(
      map(([{ side, price }]) => ({ isBuy: side === 'sell', price })),
    );
  }

  queryBalances(): Observable<records.CurrencyBalance[]> {
    type Row = Record<'currency' | 'balance' | 'available' | 'frozen', string>;
    return this.requestSigned<Row[]>('GET', '/accounts/balance').pipe(
      map((answer) =>
        dataOf(answer).map(({ currency, balance, available, frozen }) => ({
          currency: currency.toUpperCase(),
          amount: Number(balance),
          available: Number(available),
          frozen: Number(frozen),
        })),
      ),
    );
  }

  commitOrder(order: records.NewOrderData): Observable<string> {
    // Price and amount are turned into text once, so the signed text and the body hold the same
    // digits. Nothing is retried here: after a lost answer, a second request could place a second
    // order.
    return this.requestSigned<string>('POST', '/orders', [
      { key: 'symbol', value: helpers.lowerPair(order) },
      { key: 'side', value: order.operation },
      { key: 'type', value: order.type },
      { key: 'price', value: plainNumber(order.price) },
      { key: 'amount', value: plainNumber(order.quantity) },
    ]).pipe(map(dataOf));
  }

  queryOrderById(id: string): Observable<records.OrderData> {
    return this.requestSigned<OrderRow>('GET', `/orders/${id}`).pipe(
      map((answer) => orderOf(dataOf(answer))),
    );
  }
  queryOrdersById(ids: readonly string[]): Observable<records.OrderData[]> {
    // Emits in the order of `ids` once all lookups are done; a single failure fails the whole
    // list.
    return forkJoin(ids.map((id) => this.queryOrderById(id)));
  }
  /**
   * The `states` parameter hides the map of the same name inside this method. It takes a state
   * name of the exchange, such as 'submitted', and not one of our statuses.
   */
  queryOrders(
    base: string,
    quote: string,
    states: string,
    before?: string,
    after?: string,
    limit?: number,
  ): Observable<records.OrderData[]> {
    const query = { symbol: helpers.lowerPair({ base, quote }), states, before, after, limit };
    // Filters that were left out stay in the list with the value undefined. Their order here
    // doesn't matter, because `requestSigned` sorts them.
    const pairs = Object.entries(query).map(([key, value]) => ({ key, value }));
    return this.requestSigned<OrderRow[]>('GET', '/orders', pairs).pipe(
      map((answer) => dataOf(answer).map(orderOf)),
    );
  }

  cancelOrderById(id: string): Observable<null> {
    return this.requestSigned('POST', `/orders/${id}/submit-cancel`).pipe(
      map(({ status }) => {
        // Doesn't use `dataOf`, which would throw for 3008. An order can be filled between listing
        // and cancelling, and that must not make `clearPendingOrders` fail.
        if (status === 0 || status === ORDER_ALREADY_CLOSED) return null;
        const failure: records.ProviderError = { status: 'other' };
        throw failure;
      }),
    );
  }
  clearPendingOrders(base: string, quote: string): Observable<true> {
    // Open orders are in one of two states, and each query asks for one of them, so the two lists
    // are fetched side by side and joined.
    const lists = ['submitted', 'partial_filled'].map((state) =>
      this.queryOrders(base, quote, state),
    );
    return forkJoin(lists).pipe(
      concatMap((pages) => {
        const orders = pages.flat();
        const cancels = orders.map(({ id }) => this.cancelOrderById(String(id)));
        // Without open orders, `forkJoin` would complete without a value and `true` would never be
        // emitted, hence `of([])`.
        return cancels.length > 0 ? forkJoin(cancels) : of([]);
      }),
      map(() => true),
    );
  }

  /**
   * Lets callers compare this with the `code` of a failed order to see that the order was too
   * small.
   */
  getLessThanOrderLimitCode(): number {
    return ORDER_TOO_SMALL;
  }
  supportMultiAccount(): boolean {
    return false;
  }
  getConsumedFee(orders: readonly records.OrderData[]): number {
    return helpers.reportedFees(orders);
  }
}
