/*
 * Adapts a library client for the CoinEx exchange to the observable-based provider interface.
 * Requests pass through `request`, which starts the promise on subscription, logs the answer or
 * the error, converts the answer and turns a failure into a `ProviderError`. Orders from a single
 * lookup and from the list of open orders share one converter, `_parseOrderData`. The client made
 * in the constructor is the only state, so no method has to be called before another.
 */
import { catchError, concatMap, defer, forkJoin, map, type Observable, of, throwError } from 'rxjs';
import { memberOf } from '../../checks/fromOutside';
import { ExchangeID } from '../../exchanges/ExchangeID';
import { Console } from '../Console';
import type { LibraryExchange, LibraryOrder } from '../connector/library';
import { connectorClients } from '../connectorClients';
import { readClientBalances, readClientMarket } from '../readClientRecords';
import * as helpers from './providerHelpers';
import type * as records from './TradeDataProvider';

/**
 * Keyed by `unknown` so that a raw status can be looked up without checking its type first. A
 * status that isn't listed here becomes 'pending' in `_parseOrderData`.
 */
const statuses: ReadonlyMap<unknown, records.OrderDataStatus> = new Map([
  ['not_deal', 'waiting'],
  ['part_deal', 'traded-part'],
  ['done', 'traded'],
]);

/** Converts the records of the library's client into those of `TradeDataProvider`. */
export class CoinEx implements records.TradeDataProvider {
  readonly _impl: LibraryExchange;

  /** Without a key, the client can fetch only public data. */
  constructor(readonly apiKey?: records.ClientApiKey) {
    const { apiKey: key = '', secretKey: apiSecret = '' } = apiKey ?? {};
    this._impl = connectorClients().create(ExchangeID.COINEX, { apiKey: key, apiSecret });
  }

  private _symbol({ base, quote }: records.TradePair): string {
    return `${base}/${quote}`;
  }

  /** Sends a request; each subscription sends it again. */
  private request<Answer, T>(
    label: string,
    request: () => Promise<Answer>,
    read: (answer: Answer) => T,
  ): Observable<T> {
    // `defer` also turns a synchronous throw in `request` into an error of the observable, so
    // `catchError` below handles it like a rejected promise.
    return defer(request).pipe(
      map((answer) => {
        Console.log(`${label} [RESPONSE] ${JSON.stringify(answer)}`);
        // Because `read` runs inside the pipe, an error that it throws becomes a `ProviderError`
        // too, as with the empty side in `queryLatestDepth`.
        return read(answer);
      }),
      catchError((object: unknown) => {
        const message = String(object);
        Console.log(`${label} [ERROR] ${message}`);
        // `object` keeps the original error, not just its text: `queryOrderById` needs its `name`
        // to recognise an unknown order.
        const failure: records.ProviderError = { status: 'other', message, object };
        return throwError(() => failure);
      }),
    );
  }

  /**
   * A key counts as valid when the balances can be fetched. For a bad key the observable fails
   * with the `ProviderError`; it doesn't emit false.
   */
  validApiKey(): Observable<true> {
    return this.queryBalances().pipe(map(() => true));
  }
  queryAllTradePairs(): Observable<records.TradePair[]> {
    const read = (market: Awaited<ReturnType<LibraryExchange['fetchMarkets']>>[number]) => {
      // The precision is read together with the client's `precisionMode`, since the same number
      // can mean different things in different modes. A null precision is then stored as
      // undefined.
      const { base, quote, precision } = readClientMarket(market, this._impl.precisionMode);
      return {
        base,
        quote,
        amount_decimal: precision?.amount ?? undefined,
        price_decimal: precision?.price ?? undefined,
      };
    };
    return this.request(
      'MARKET',
      () => this._impl.fetchMarkets(),
      (markets) => markets.map(read),
    );
  }
  queryLatestTrade(pair: records.TradePair): Observable<records.LatestTrade> {
    const symbol = this._symbol(pair);
    // A ticker without a last price gives NaN, which can't be mistaken for a real price as 0
    // could.
    return this.request(
      `TRADE(${symbol})`,
      () => this._impl.fetchTicker(symbol),
      ({ last }) => ({ price: last ?? Number.NaN }),
    );
  }
  queryLatestDepth(pair: records.TradePair): Observable<records.LatestDepth> {
    const symbol = this._symbol(pair);
    return this.request(
      `DEPTH(${symbol})`,
      () => this._impl.fetchOrderBook(symbol, 5),
      ({ bids: [bid], asks: [ask] }) => {
        // Without this check, an order book with no bids or no asks would fail below with an
        // unclear TypeError. The caller gets a `ProviderError` with the pair in its message.
        if (!bid || !ask) throw new Error(`${symbol} has an empty side`);
        return { bidPrice: bid[0], askPrice: ask[0] };
      },
    );
  }
  queryBalances(): Observable<records.CurrencyBalance[]> {
    return this.request(
      'BALANCE',
      () => this._impl.fetchBalance(),
      (answer) =>
        readClientBalances(answer, (coin) => coin).map((row) => ({
          currency: row.currency,
          amount: Number(row.balance),
          available: Number(row.available),
          frozen: Number(row.frozen),
        })),
    );
  }

  /**
   * The two checks run as soon as the method is called, while the order is sent only on
   * subscription. An exception from a check would therefore reach the caller directly and not
   * through the observable.
   */
  commitOrder(order: records.NewOrderData): Observable<string> {
    const { type, operation, quantity, price } = order;
    helpers.checkType(type);
    helpers.checkOperation(operation);
    const symbol = this._symbol(order);
    return this.request(
      'ORDER_COMMIT',
      () => this._impl.createOrder(symbol, type, operation, quantity, price),
      ({ id }) => id,
    );
  }

  /**
   * Fetches an order, and never fails: an order that can't be fetched counts as waiting, an unknown
   * one as cancelled.
   */
  queryOrderById(id: string, base: string, quote: string): Observable<records.OrderData> {
    const symbol = this._symbol({ base, quote });
    return this.request(
      `[ORDER] ${symbol}(${id})`,
      () => this._impl.fetchOrder(id, symbol),
      (order) => this._parseOrderData(order),
    ).pipe(
      catchError(({ object }: records.ProviderError) => {
        // Only an error named 'OrderNotFound' proves that the order is gone. After a timeout, for
        // example, the order may still be open, so it stays 'waiting' and can be queried again.
        // The zeros in this record are placeholders, not amounts reported by the exchange.
        const status = memberOf(object, 'name') === 'OrderNotFound' ? 'canceled' : 'waiting';
        return of({ id, base, quote, status, filled_amount: 0, fee: 0 });
      }),
    );
  }
  queryOrdersById(
    ids: readonly string[],
    base: string,
    quote: string,
  ): Observable<records.OrderData[]> {
    // Results come in the order of `ids`, once all lookups are done. One failed lookup doesn't
    // lose the others, because `queryOrderById` replaces it with a placeholder. With no ids,
    // `forkJoin` completes without emitting a list.
    return forkJoin(ids.map((id) => this.queryOrderById(id, base, quote)));
  }
  _parseOrderData(order: LibraryOrder): records.OrderData {
    // Splits at the first slash: 'BTC/USDT' gives 'BTC' and 'USDT'. If the symbol is missing or
    // has no slash, both parts stay undefined.
    const [base, quote] = /^([^/]+)\/(.*)$/.exec(order.symbol ?? '')?.slice(1) ?? [];
    // `typeof null` is 'object' as well, so the fee still needs `?.` below after its type check.
    const { fee } = order;
    return {
      id: order.id,
      base,
      quote,
      operation: order.side,
      type: order.type,
      quantity: order.amount,
      price: order.price,
      filled_amount: order.filled,
      filled_value: order.cost,
      fee: typeof fee === 'object' ? fee?.cost : undefined,
      status: statuses.get(memberOf(order.info, 'status')) ?? 'pending',
    };
  }

  queryPendingOrders(base: string, quote: string): Observable<records.OrderData[]> {
    const symbol = this._symbol({ base, quote });
    return this.request(
      `PENDING_ORDER(${symbol})`,
      () => this._impl.fetchOpenOrders(symbol),
      (orders) => orders.map((order) => this._parseOrderData(order)),
    );
  }
  cancelOrderById(id: string, base: string, quote: string): Observable<undefined> {
    const symbol = this._symbol({ base, quote });
    return this.request(
      `ORDER_CANCEL(${id})`,
      () => this._impl.cancelOrder(id, symbol),
      () => undefined,
    );
  }
  clearPendingOrders(base: string, quote: string): Observable<true> {
    // Fetches the list first, then sends the cancels side by side. If one cancel fails, the whole
    // call fails, although other orders may already be cancelled.
    return this.queryPendingOrders(base, quote).pipe(
      concatMap((orders) => {
        const cancels = orders.map(({ id }) => this.cancelOrderById(String(id), base, quote));
        // `forkJoin` of an empty list completes without a value, so the caller would never receive
        // `true`. `of([])` supplies a value for that case.
        return cancels.length > 0 ? forkJoin(cancels) : of([]);
      }),
      map(() => true),
    );
  }

  supportMultiAccount(): boolean {
    return false;
  }
  getConsumedFee(orders: readonly records.OrderData[]): number {
    return helpers.reportedFees(orders);
  }
}
