/*
 * Queries markets, balances and orders of one exchange over HTTP, and places and cancels orders
 * there. Public data is fetched with GET requests that may be repeated, account calls are signed
 * POST requests that are sent once. Both kinds pass through `read`, which unwraps a successful
 * answer and turns any failure into a `ProviderError`. Work on several orders is sent one request
 * at a time with a pause in between.
 */
import { md5 } from '@noble/hashes/legacy.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import {
  catchError,
  concat,
  concatMap,
  defer,
  map,
  type Observable,
  of,
  throwError,
  timer,
  toArray,
} from 'rxjs';
import { Requests } from '../../http/Requests';
import { URLTool } from '../../http/URLTool';
import { plainNumber } from '../../numbers/plainNumber';
import { Console } from '../Console';
import { exchangeHosts } from '../exchangeHosts';
import { parseOrUndefined } from '../parseOrUndefined';
import * as helpers from './providerHelpers';
import type * as records from './TradeDataProvider';

/**
 * Every member is optional, because the object comes from text that may be something else
 * entirely, such as an error page.
 */
interface Envelope {
  code?: unknown;
  msg?: string;
  data?: unknown;
}

/**
 * Amounts may arrive as numbers or as texts, so `orderOf` converts them before it calculates.
 */
interface OrderRow {
  order_id: string | number;
  isLimit: number;
  count: number | string;
  leftCount: number | string;
  avg_price: number | string;
  status: number;
}

type Amounts = Record<string, number | string>;
/**
 * Just the first value of a level, the price, is read here.
 */
type Price = [price: number | string, ...more: unknown[]];

/**
 * The keys are numbers, and a `Map` doesn't convert: a status sent as the text "3" would find no
 * entry. `orderOf` reports a status without an entry as "pending".
 */
const statuses: ReadonlyMap<number, records.OrderDataStatus> = new Map([
  [1, 'waiting'],
  [2, 'traded-part'],
  [5, 'traded-part'],
  [3, 'traded'],
  [4, 'canceled'],
  [6, 'failed'],
]);

/**
 * Used both between requests sent in turn and for the retries of public queries.
 */
const PAUSE_MS = 1000;
/**
 * A fraction, not a percentage: 0.001 is 0.1 % of the traded amount.
 */
const FEE_RATE = 0.001;

/** Sends requests one after another, with the pause that the exchange requires. */
const requestInTurn = <Item, Answer>(
  items: readonly Item[],
  request: (item: Item) => Observable<Answer>,
): Observable<Answer[]> =>
  concat(
    ...items.map((item, index) =>
      index === 0
        ? defer(() => request(item))
        : timer(PAUSE_MS).pipe(concatMap(() => request(item))),
    ),
  ).pipe(toArray());

export class CoinBig implements records.TradeDataProvider {
  /**
   * The public queries don't read the key, so a client for market data can be created without one.
   */
  constructor(readonly apiKey?: records.ClientApiKey) {}

  private url(path: string): string {
    return `${exchangeHosts.coinBig.rest}/api/publics/v1/${path}`;
  }

  /**
   * `readData` runs inside the same pipeline, so an exception from unexpected data ends as a
   * `ProviderError`, too, just like a failed request or a rejected one. `member` serves for the
   * log.
   */
  private read<Data, T>(member: string, answers: Observable<string>, readData: (data: Data) => T) {
    return answers.pipe(
      map((text) => {
        helpers.logAnswer(member, text);
        const answer = parseOrUndefined(text) as Envelope | undefined;
        // The exchange reports success with the number 0, not with the text "0".
        if (answer?.code !== 0) throw text;
        return readData(answer.data as Data);
      }),
      catchError((failure: unknown) => {
        helpers.logFailure(member);
        return throwError(() => this.errorOf(failure));
      }),
    );
  }
  /**
   * Parses the answer again to recover the exchange's own code and message. For
   * '{"code":7,"msg":"low"}' the result has code 7 and message "low". For text that isn't JSON,
   * the message is empty and `object` keeps the text.
   */
  private errorOf(failure: unknown): records.ProviderError {
    const text = helpers.textOf(failure);
    const answer = parseOrUndefined(text) as Envelope | undefined;
    const error: records.ProviderError = {
      status: 'other',
      code: answer?.code as number,
      message: answer?.msg ?? '',
      object: answer ?? text,
    };
    Console.log(JSON.stringify(error));
    return error;
  }

  private fetchPublic<Data, T>(
    member: string,
    path: string,
    params: object,
    readData: (data: Data) => T,
  ) {
    const url = URLTool.concat(this.url(path), URLTool.toString(params));
    const request = Requests._request({ method: 'GET', url, headers: helpers.formHeader });
    return this.read(member, Requests._requestWithRetry(request, 3, PAUSE_MS), readData);
  }

  /** Requests are never repeated: the exchange may have acted although the response was lost. */
  private postSigned<Data, T>(
    member: string,
    path: string,
    params: object,
    readData: (data: Data) => T,
  ) {
    // The parameter is spelled `apikey` in the request, hence the renaming.
    const { apiKey: apikey, secretKey } = this.apiKey ?? {};
    // The time is taken when the method is called, not when the result is subscribed to. A request
    // that has to wait should therefore be created when its turn comes, as `requestInTurn` does.
    const signed = { ...params, apikey, time: Date.now() };
    // The same sorted text is hashed and sent. Building it a second time or changing the order for
    // one of the two would make the signature differ from the body.
    const text = URLTool.toString(signed, URLTool.SORT_ASC);
    // The secret goes into the hash alone. The body carries the resulting digest instead, in
    // upper-case hex.
    const digest = md5(utf8ToBytes(`${text}&secret_key=${secretKey}`));
    const body = `${text}&sign=${bytesToHex(digest).toUpperCase()}`;
    const request = { method: 'POST', url: this.url(path), headers: helpers.formHeader, body };
    return this.read(member, Requests._request(request), readData);
  }

  /**
   * Never emits false: if the balances can't be queried, the stream fails with the
   * `ProviderError`.
   */
  validApiKey(): Observable<true> {
    return this.queryBalances().pipe(map(() => true));
  }

  queryAllTradePairs(): Observable<records.TradePair[]> {
    return this.fetchPublic('queryAllTradePairs', 'symbols', {}, (codes: string[]) =>
      codes.flatMap((code) => {
        // Splits at the first underscore: in "btc_usdt" the cut is 3, which gives BTC and USDT. A
        // code without an underscore is left out of the list.
        const cut = code.indexOf('_');
        const [base, quote] = [code.slice(0, cut), code.slice(cut + 1)];
        return cut < 0 ? [] : [{ base: base.toUpperCase(), quote: quote.toUpperCase() }];
      }),
    );
  }

  /**
   * The part of the answer that is read names no side, so `isBuy` is a fixed value and says
   * nothing about the trade. A missing price becomes NaN and not 0.
   */
  queryLatestTrade(pair: records.TradePair): Observable<records.LatestTrade> {
    type Answer = { ticker?: { last: number | string } } | undefined;
    const query = { symbol: helpers.lowerPair(pair, '_') };
    return this.fetchPublic('queryLatestTrade', 'ticker', query, (data: Answer) => ({
      isBuy: true,
      price: Number(data?.ticker?.last ?? Number.NaN),
    }));
  }

  /**
   * One level per side is enough, as the best price is taken from the first. An empty side gives
   * 0, while a missing book gives NaN for both prices, so callers can tell the two apart.
   */
  queryLatestDepth(pair: records.TradePair): Observable<records.LatestDepth> {
    const query = { symbol: helpers.lowerPair(pair, '_'), size: 1 };
    const best = (levels?: Price[]) => Number(levels?.[0]?.[0] ?? 0);
    type Book = { asks?: Price[]; bids?: Price[] } | undefined;
    return this.fetchPublic('queryLatestDepth', 'depth', query, (book: Book) =>
      book
        ? { askPrice: best(book.asks), bidPrice: best(book.bids) }
        : { askPrice: Number.NaN, bidPrice: Number.NaN },
    );
  }

  queryBalances(): Observable<records.CurrencyBalance[]> {
    type Answer = { result?: boolean; info?: { free: Amounts; freezed: Amounts } };
    return this.postSigned('queryBalances', 'userinfo', {}, ({ result, info }: Answer) => {
      if (result !== true || !info) return [];
      const { free = {}, freezed = {} } = info;
      // A currency may appear in just one of the two lists, so their names are merged. With free
      // {btc: 1} and frozen {btc: 0.5, eth: 2}, btc gets the amount 1.5, and eth gets 0 available,
      // 2 frozen and the amount 2.
      const currencies = new Set([...Object.keys(free), ...Object.keys(freezed)]);
      return [...currencies].map((currency) => {
        const available = Number(free[currency] ?? 0);
        const frozen = Number(freezed[currency] ?? 0);
        return { currency, available, frozen, amount: available + frozen };
      });
    });
  }

  /**
   * The checks run at the call, before a request is built. A market order is marked by the suffix,
   * as in "buy_market", and its price is sent as well. After a failure the order may still exist,
   * since the request isn't repeated.
   */
  commitOrder(order: records.NewOrderData): Observable<string> {
    const { operation, type, price, quantity } = order;
    helpers.checkOperation(operation);
    helpers.checkType(type);
    const params = {
      type: type === 'limit' ? operation : `${operation}_market`,
      symbol: helpers.lowerPair(order, '_'),
      price: plainNumber(price),
      amount: plainNumber(quantity),
    };
    return this.postSigned('commitOrder', 'trade', params, (data: { order_id: string | number }) =>
      data.order_id.toString(),
    );
  }

  queryOrdersById(
    ids: readonly string[],
    base: string,
    quote: string,
  ): Observable<records.OrderData[]> {
    // Keeps the order of `ids` and emits one list at the end. Three ids need at least two pauses,
    // so 2 seconds, and no ids give an empty list. The first failure ends the whole query without
    // a partial result.
    return requestInTurn(ids, (id) => this.getOrderInfoById(id, base, quote));
  }
  /**
   * The exchange finds the order by its id alone. `base` and `quote` are just copied into the
   * result, so the caller must pass the right pair.
   */
  getOrderInfoById(id: string, base: string, quote: string): Observable<records.OrderData> {
    return this.postSigned(
      `getOrderInfoById(${id})`,
      'order_info',
      { order_id: id },
      ({ orderinfo }: { orderinfo: OrderRow }) => this.orderOf(orderinfo, base, quote),
    );
  }
  getPendingOrderInfo(base: string, quote: string): Observable<records.OrderData[]> {
    const symbol = helpers.lowerPair({ base, quote }, '_');
    return this.postSigned(
      `getPendingOrderInfo(${symbol})`,
      'orders_info',
      { symbol, type: 1 },
      (data: { orders?: OrderRow[] }) =>
        (data.orders ?? []).map((row) => this.orderOf(row, base, quote)),
    );
  }
  /** `operation` is always "sell": the exchange doesn't clearly state the side of an order. */
  private orderOf(row: OrderRow, base: string, quote: string): records.OrderData {
    // With a count of 5, a left count of 2 and an average price of 10, the filled amount is 3 and
    // the filled value 30. The reported price is this average, not the limit that was set.
    const [quantity, price] = [Number(row.count), Number(row.avg_price)];
    const filled = quantity - Number(row.leftCount);
    return {
      id: String(row.order_id),
      base,
      quote,
      operation: 'sell',
      type: row.isLimit === 0 ? 'limit' : 'market',
      quantity,
      price,
      filled_amount: filled,
      filled_value: filled * price,
      status: statuses.get(row.status) ?? 'pending',
    };
  }

  /**
   * Emits `undefined` once the exchange has accepted the request; the data of the answer isn't
   * read.
   */
  cancelOrderById(id: string): Observable<undefined> {
    const member = `cancelOrderById(${id})`;
    return this.postSigned(member, 'cancel_order', { order_id: id }, () => undefined);
  }
  /**
   * Fetches the open orders once and cancels them one by one, so orders placed in the meantime
   * stay open. A failure stops the rest, and the orders not yet reached remain. Without open
   * orders the result is true at once.
   */
  clearPendingOrders(base: string, quote: string): Observable<true> {
    return this.getPendingOrderInfo(base, quote).pipe(
      concatMap((orders) => requestInTurn(orders, ({ id }) => this.cancelOrderById(String(id)))),
      map(() => true),
    );
  }
  /** Cancels all open orders of a pair; `symbol` is the pair in the exchange's own form. */
  cancelAllPendingOrders(symbol: string): Observable<true> {
    // The symbol is sent unchanged, unlike in the other methods, so it must already look like
    // "btc_usdt".
    const member = `cancelPendingOrders(${symbol})`;
    // The exchange misspells this path.
    return this.postSigned(member, 'cance_all_orders', { symbol }, () => true);
  }

  /**
   * A failed query gives 0, so 0 doesn't prove that the order was free. A successful answer
   * without `fees` gives NaN.
   */
  getOrderFee(id: string, base: string, quote: string): Observable<number> {
    const symbol = helpers.lowerPair({ base, quote }, '_');
    return this.postSigned(
      `getOrderFee(${symbol}, ${id})`,
      'order_fee',
      { symbol, order_id: id },
      ({ fees }: { fees?: number | string }) => Number(fees),
    ).pipe(catchError(() => of(0)));
  }
  supportMultiAccount(): boolean {
    return true;
  }
  /**
   * Calculated from the given orders with the fixed rate and without a request, so it can differ
   * from the fee that `getOrderFee` reads from the exchange.
   */
  getConsumedFee(orders: readonly records.OrderData[]): number {
    return helpers.feesAtRate(orders, FEE_RATE);
  }
}
