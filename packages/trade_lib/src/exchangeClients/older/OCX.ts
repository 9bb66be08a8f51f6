/*
 * Talks to the OCX exchange over HTTP, with signed requests for accounts and orders. A signed
 * request takes the exchange's time, derives from it a nonce higher than the last one, signs the
 * sorted parameters and sends them. Public and signed answers both pass through `read`, which logs
 * them, picks out the data and turns failures into a `ProviderError`. The instance keeps the last
 * nonce and the clock offset; a rejected nonce resets the offset, so a repeated request first
 * fetches the time again.
 */
import {
  catchError,
  concatMap,
  defer,
  forkJoin,
  map,
  type Observable,
  of,
  retry,
  throwError,
  timer,
} from 'rxjs';
import { memberOf } from '../../checks/fromOutside';
import { Requests } from '../../http/Requests';
import { URLTool } from '../../http/URLTool';
import { hmac } from '../../keys/hmac';
import { plainNumber } from '../../numbers/plainNumber';
import { exchangeHosts } from '../exchangeHosts';
import { parseOrUndefined } from '../parseOrUndefined';
import * as helpers from './providerHelpers';
import type * as records from './TradeDataProvider';

interface OrderRow {
  id: string | number;
  state: string;
  volume: string;
  executed_volume: string;
  avg_price: string;
  market_base_unit: string;
  market_quote_unit: string;
  side: 'buy' | 'sell';
  ord_type: string;
}

/**
 * Fields may be missing; `queryBalances` fills in zeros and drops rows without a currency.
 */
interface BalanceRow {
  currency_code?: string;
  balance?: string;
  locked?: string;
}

/**
 * Kept apart from the host because the signature covers the path but not the host.
 */
const API_PATH = '/api/v2';
const FEE_RATE = 0.001;

/**
 * Error codes for a rejected nonce. Nonces follow the exchange's time, which is then fetched again.
 */
const wrongClockCodes: readonly unknown[] = [40103, 40104];

/**
 * A cancelled order with an executed volume of '0.5' counts as 'traded-part', and one with '0.0'
 * as 'canceled'. States that aren't known here give 'pending'.
 */
const stateOf = ({ state, executed_volume }: OrderRow): records.OrderDataStatus => {
  if (state === 'wait') return 'waiting';
  if (state === 'done') return 'traded';
  if (state !== 'cancel') return 'pending';
  return Number(executed_volume) > 0 ? 'traded-part' : 'canceled';
};

/**
 * The price is the average price of the row, which has no field for the price asked for in the
 * order.
 */
const orderOf = (row: OrderRow): records.OrderData => ({
  id: row.id,
  base: row.market_base_unit.toUpperCase(),
  quote: row.market_quote_unit.toUpperCase(),
  operation: row.side,
  type: row.ord_type,
  quantity: Number(row.volume),
  filled_amount: Number(row.executed_volume),
  price: Number(row.avg_price),
  status: stateOf(row),
});

export class OCX implements records.TradeDataProvider {
  /** The nonce of the last request. The exchange accepts only increasing ones. */
  currentNonce = 0;
  /** Exchange time minus device time, in milliseconds; 0 until it is fetched. */
  offsetNonce = 0;

  constructor(readonly apiKey?: records.ClientApiKey) {}

  /**
   * Turns a stream of raw answers into the result of `readData`. The data may be undefined if the
   * answer has none, so a reader that can meet this case must handle it.
   */
  private read<Data, T>(member: string, answers: Observable<string>, readData: (data: Data) => T) {
    return answers.pipe(
      map((text) => {
        helpers.logAnswer(member, text);
        const answer = parseOrUndefined(text);
        // Throws the raw text, so that `errorOf` can treat an error inside an answer in the same
        // way as a failed request.
        if (!answer || memberOf(answer, 'error')) throw text;
        return readData(memberOf(answer, 'data') as Data);
      }),
      catchError((failure: unknown) => {
        helpers.logFailure(member);
        return throwError(() => this.errorOf(failure));
      }),
    );
  }
  private errorOf(failure: unknown): records.ProviderError {
    // A reader that meets data of an unexpected shape throws a TypeError. It holds no error code
    // of the exchange, so there is nothing to parse.
    if (failure instanceof TypeError) return { status: 'other' };
    const text = helpers.textOf(failure);
    const error = memberOf(parseOrUndefined(text), 'error');
    if (!error) return { status: 'other', object: text };
    const code = memberOf(error, 'code') as number;
    // Resetting the offset makes `exchangeTime` ask the exchange again. The retry in `commitOrder`
    // relies on this: with the old offset, it would probably be rejected again.
    if (wrongClockCodes.includes(code)) this.offsetNonce = 0;
    return { status: 'other', code, message: String(memberOf(error, 'message')), object: error };
  }

  private send(method: string, path: string, query: string): Observable<string> {
    const url = exchangeHosts.ocx.rest + path;
    const headers = helpers.formHeader;
    // The same text goes into the address for GET and into the form body for other methods. It
    // must be sent as it was signed.
    return method === 'GET'
      ? Requests._request({ method, url: URLTool.concat(url, query), headers })
      : Requests._request({ method, url, headers, body: query });
  }

  private fetchPublic<Data, T>(
    member: string,
    path: string,
    readData: (data: Data) => T,
    query = '',
  ) {
    return this.read(member, this.send('GET', API_PATH + path, query), readData);
  }

  /** The exchange's time, or the device's time if the exchange doesn't send one. */
  private exchangeTime(): Observable<number> {
    return defer(() => {
      // An offset of 0 means unknown, so it leads to a request. That request is a public one,
      // since signed requests depend on this method.
      if (this.offsetNonce) return of(Date.now() + this.offsetNonce);
      return this.fetchPublic('NONCE', '/timestamp', (data: { timestamp?: number } | undefined) => {
        if (!data?.timestamp) return Date.now();
        // The exchange sends seconds: 1700000000 becomes 1700000000000 ms. When the time can't be
        // fetched, no offset is stored, so the next signed request tries again.
        const time = data.timestamp * 1000;
        this.offsetNonce = time - Date.now();
        return time;
      }).pipe(catchError(() => of(Date.now())));
    });
  }

  private requestSigned<Data, T>(
    member: string,
    method: 'GET' | 'POST',
    path: string,
    readData: (data: Data) => T,
    order: object = {},
  ): Observable<T> {
    return this.exchangeTime().pipe(
      concatMap((time) => {
        // Two requests in the same millisecond still get different nonces: if the time and the
        // last nonce are both 1000, this one is 1001. It also keeps the nonce rising when the
        // clock steps back. This runs on each subscription, so a repeated request gets a new
        // nonce.
        this.currentNonce = Math.max(time, this.currentNonce + 1);
        const { apiKey: access_key, secretKey = '' } = this.apiKey ?? {};
        // `tonce` comes after the order's fields, so no field of an order can replace it.
        const params = { access_key, ...order, tonce: this.currentNonce };
        // Sort the parameters by name before signing them: the exchange does the same when it
        // checks the signature.
        const query = URLTool.toString(params, URLTool.SORT_ASC);
        // Signs a text such as `GET|/api/v2/accounts|access_key=...&tonce=...`. The signature is
        // appended afterwards, outside the sorted parameters, because it can't cover itself.
        const signature = hmac(
          [method, API_PATH + path, query].join('|'),
          secretKey,
          'sha256',
          'hex',
        );
        const text = `${query}&signature=${signature}`;
        return this.read(member, this.send(method, API_PATH + path, text), readData);
      }),
    );
  }

  validApiKey(): Observable<records.CurrencyBalance[]> {
    return this.queryBalances();
  }

  queryAllTradePairs(): Observable<records.TradePair[]> {
    type Row = { base_unit: string; quote_unit: string };
    return this.fetchPublic('_market', '/markets', (rows: Row[]) =>
      rows.map(({ base_unit, quote_unit }) => ({
        base: base_unit.toUpperCase(),
        quote: quote_unit.toUpperCase(),
      })),
    );
  }

  queryLatestTrade(pair: records.TradePair): Observable<records.LatestTrade> {
    // The ticker doesn't tell the side of the last trade, so `isBuy` is a fixed value. A missing
    // price becomes NaN.
    type Ticker = { last: string } | undefined;
    return this.fetchPublic('_ticker', `/tickers/${helpers.lowerPair(pair)}`, (ticker: Ticker) => ({
      isBuy: true,
      price: Number(ticker?.last ?? Number.NaN),
    }));
  }

  /**
   * Reads the best prices from the order book: the best ask is the last in its list, and the best
   * bid the first in its list.
   */
  queryLatestDepth(pair: records.TradePair): Observable<records.LatestDepth> {
    type Book = Partial<Record<'asks' | 'bids', [string, string][]>> | undefined;
    const query = `market_code=${helpers.lowerPair(pair)}`;
    // With asks priced 103, 102 and 101 in this order, the last one, 101, is the best. An empty or
    // missing side gives NaN and doesn't make the request fail.
    const readBook = (book: Book) => ({
      askPrice: Number(book?.asks?.at(-1)?.[0] ?? Number.NaN),
      bidPrice: Number(book?.bids?.[0]?.[0] ?? Number.NaN),
    });
    return this.fetchPublic('_depth', '/depth', readBook, query);
  }

  queryBalances(): Observable<records.CurrencyBalance[]> {
    const readRows = (rows: BalanceRow[]) =>
      rows.flatMap(({ currency_code, balance, locked }) => {
        // `Number(undefined)` is NaN, and `|| 0` turns it into 0. Otherwise one missing field
        // would make the total NaN as well.
        const available = Number(balance) || 0;
        const frozen = Number(locked) || 0;
        const currency = currency_code?.toUpperCase();
        // `flatMap` drops the row when the list is empty, so rows without a currency disappear
        // from the result.
        return currency ? [{ currency, available, frozen, amount: available + frozen }] : [];
      });
    return Requests._requestWithRetry(this.requestSigned('_account', 'GET', '/accounts', readRows));
  }

  /** Places an order without its `type`, which this client doesn't send. */
  commitOrder(order: records.NewOrderData): Observable<string | undefined> {
    const params = {
      market_code: helpers.lowerPair(order),
      price: plainNumber(order.price),
      side: order.operation,
      volume: plainNumber(order.quantity),
    };
    // An answer without data gives undefined instead of an id, so callers must be ready for an
    // order whose id isn't known.
    const readId = (data: { id: string | number } | undefined) => data?.id.toString();
    return this.requestSigned('_orderCommit', 'POST', '/orders', readId, params).pipe(
      // Retry only after a clock error: no other error proves that the exchange has placed no
      // order.
      retry({
        count: 3,
        // The failure has already passed through `errorOf`, so the offset is reset and the next
        // attempt fetches the time and signs again. With three retries, one second apart, the
        // order is sent at most four times.
        delay: (failure: records.ProviderError) =>
          wrongClockCodes.includes(failure.code) ? timer(1000) : throwError(() => failure),
      }),
    );
  }

  queryOrdersById(ids: readonly string[]): Observable<(records.OrderData | undefined)[]> {
    // Keeps the order of `ids`, with undefined in the place of an order for which the exchange
    // sent no data.
    return forkJoin(ids.map((id) => this.queryOrder(id)));
  }
  queryOrder(id: string): Observable<records.OrderData | undefined> {
    const readOrder = (row: OrderRow | undefined) => row && orderOf(row);
    const path = `/orders/${id}`;
    return Requests._requestWithRetry(this.requestSigned(`_order(${id})`, 'GET', path, readOrder));
  }
  queryAllOrder(): Observable<records.OrderData[]> {
    return this.requestSigned('_orderList', 'GET', '/orders', (rows: OrderRow[]) =>
      rows.map(orderOf),
    );
  }

  cancelOrderById(id: string): Observable<boolean> {
    const path = `/orders/${id}/cancel`;
    // Reaching `readData` already means that the answer had no error, so its content is ignored. A
    // refused cancel is an error of the observable and not false.
    return Requests._requestWithRetry(this.requestSigned('_orderCancel', 'POST', path, () => true));
  }
  /** Cancels the open orders of all pairs, not only those of one pair. */
  clearPendingOrders(): Observable<boolean> {
    return Requests._requestWithRetry(this.clearOrder());
  }
  clearOrder(): Observable<boolean> {
    // A single request that takes no pair and no ids, so the orders needn't be listed first.
    return this.requestSigned('_orderClear', 'POST', '/orders/clear', () => true);
  }

  supportMultiAccount(): boolean {
    return false;
  }
  getConsumedFee(orders: readonly records.OrderData[]): number {
    return helpers.feesAtRate(orders, FEE_RATE);
  }
}
