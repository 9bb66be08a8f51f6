/*
 * Serves the CoinPark exchange along two paths. Latest prices come from a plain GET that works
 * without a key and falls back to a fixed value on failure. The other exchange requests go through
 * `withExchange` to a library client that exists only when a key was given. Failures on that
 * second path reach the caller, and `commitOrder` first sorts them into missing funds and
 * everything else.
 */
import { catchError, concatMap, defer, forkJoin, map, type Observable, of, throwError } from 'rxjs';
import { memberOf } from '../../checks/fromOutside';
import { Requests } from '../../http/Requests';
import type { LibraryExchange } from '../connector/library';
import { connectorClients } from '../connectorClients';
import { exchangeHosts } from '../exchangeHosts';
import * as helpers from './providerHelpers';
import type * as records from './TradeDataProvider';

const RATE_LIMIT_MS = 6;
/**
 * The most open orders that one call of `clearPendingOrders` fetches and cancels.
 */
const PAGE_SIZE = 20;
/**
 * A fraction, so 0.001 means 0.1 percent.
 */
const FEE_RATE = 0.001;

/**
 * Pieces of raw JSON, quotes included. The closing quote keeps "2027" from matching a longer code
 * such as "20271", and the name in front keeps it from matching a price or an id.
 */
const noFundsCodes = ['"code":"2027"', '"code":"2068"'];

/** Fetches prices itself, and uses `CoinParkImpl` for all other requests. */
export class CoinPark implements records.TradeDataProvider {
  /**
   * Stays undefined without a key; `withExchange` checks for that before each use.
   */
  private readonly exchange?: LibraryExchange;

  constructor(readonly apiKey?: records.ClientApiKey | null) {
    if (!apiKey) return;
    const { CoinParkImpl } = connectorClients();
    const { apiKey: key, secretKey: secret } = apiKey;
    this.exchange = new CoinParkImpl({ apiKey: key, secret, rateLimit: RATE_LIMIT_MS });
  }

  private withExchange<T>(request: (exchange: LibraryExchange) => Promise<T>): Observable<T> {
    // Inside `defer`, a missing key becomes an error of the observable. Without it, the method
    // would throw while the caller is still building its pipe.
    return defer(() => {
      if (!this.exchange) throw new Error('CoinPark needs a key for this');
      return request(this.exchange);
    });
  }

  _request(request: Parameters<typeof Requests._request>[0]): Observable<string> {
    return Requests._request(request);
  }
  _getSymbolFromPair({ base, quote }: records.TradePair): string {
    return `${base}/${quote}`;
  }

  /** Fetches the latest price data of a pair. Returns `otherwise` when the request fails. */
  private fetchLatest<Result, T>(
    cmd: string,
    { base, quote }: records.TradePair,
    read: (result: Result) => T,
    otherwise: T,
  ): Observable<T> {
    // This address joins the pair with an underscore, as in `cmd=depth&pair=BTC_USDT&size=1`,
    // while the library client takes the form with a slash from `_getSymbolFromPair`.
    const url = `${exchangeHosts.coinPark.rest}/v1/mdata?cmd=${cmd}&pair=${base}_${quote}&size=1`;
    // `catchError` comes after `map`, so text that isn't JSON, a missing result or an empty list
    // leads to `otherwise` as well.
    return this._request({ method: 'GET', url }).pipe(
      map((text) => read(JSON.parse(text).result)),
      catchError(() => of(otherwise)),
    );
  }
  queryLatestDepth(pair: records.TradePair): Observable<records.LatestDepth> {
    type Book = Record<'bids' | 'asks', [{ price: string }]>;
    const read = ({ bids, asks }: Book) => ({
      bidPrice: Number(bids[0].price),
      askPrice: Number(asks[0].price),
    });
    // A price of 0 means that no price could be read. This includes a book with an empty side,
    // where `bids[0].price` or `asks[0].price` throws.
    return this.fetchLatest('depth', pair, read, { bidPrice: 0, askPrice: 0 });
  }
  queryLatestTrade(pair: records.TradePair): Observable<records.LatestTrade> {
    // The side must be the number 1 to count as a buy; the string '1' would not.
    const read = ([{ side, price }]: [{ side: unknown; price: string }]) => ({
      isBuy: side === 1,
      price: Number(price),
    });
    return this.fetchLatest('deals', pair, read, { isBuy: true, price: 0 });
  }

  /**
   * Success is the arrival of a value, here the balances themselves and not `true`. A rejected or
   * missing key shows up as an error.
   */
  validApiKey(): Observable<records.CurrencyBalance[]> {
    return this.queryBalances();
  }
  /**
   * Emits null, not an empty list, when the client reports no markets.
   */
  queryAllTradePairs(): Observable<records.TradePair[] | null> {
    return this.withExchange((exchange) => exchange.fetchMarkets()).pipe(
      map((markets) =>
        markets.length > 0 ? markets.map(({ base, quote }) => ({ base, quote })) : null,
      ),
    );
  }
  queryBalances(): Observable<records.CurrencyBalance[]> {
    type Row = Record<'coin_symbol' | 'balance' | 'freeze', string>;
    return this.withExchange((exchange) => exchange.fetchBalance()).pipe(
      map(({ info }) =>
        (memberOf(info, 'assets_list') as Row[]).map(({ coin_symbol, balance, freeze }) => {
          // Reads the exchange's own rows, which have no total, so the total is added up here.
          // Convert before adding: '1.5' and '0.5' give 2 as numbers but '1.50.5' as strings.
          const [available, frozen] = [Number(balance), Number(freeze)];
          return { currency: coin_symbol, available, frozen, amount: available + frozen };
        }),
      ),
    );
  }

  queryOrderById(id: string): Observable<records.OrderData> {
    // The record has a fixed type of 'limit' and the library's own status, untranslated. A missing
    // filled amount counts as 0. Unlike the CoinEx client, this one passes a failed lookup on to
    // the caller.
    return this.withExchange((exchange) => exchange.fetchOrder(id)).pipe(
      map((order) => ({
        id: order.id,
        operation: order.side,
        type: 'limit',
        quantity: Number(order.amount),
        price: Number(order.price),
        filled_amount: Number(order.filled ?? 0),
        fee: order.fee as number | undefined,
        status: order.status,
      })),
    );
  }
  queryOrdersById(ids: readonly string[]): Observable<records.OrderData[]> {
    // One failed lookup fails the whole list, since `queryOrderById` doesn't catch errors.
    return forkJoin(ids.map((id) => this.queryOrderById(id)));
  }

  commitOrder(order: records.NewOrderData): Observable<string> {
    const { type, operation, quantity, price } = order;
    const symbol = this._getSymbolFromPair(order);
    return this.withExchange((exchange) =>
      exchange.createOrder(symbol, type, operation, quantity, price),
    ).pipe(
      map(({ id }) => id),
      catchError((object: unknown) => {
        // Look for the exchange's error code in the message, since `CoinParkImpl` puts the
        // exchange's whole response there.
        const text = String(memberOf(object, 'message'));
        // A message containing `"code":"2027"` gives 'insufficientBalance'. An error without a
        // message becomes the text 'undefined', matches nothing and gives 'other'.
        const hasNoFunds = noFundsCodes.some((code) => text.includes(code));
        const status = hasNoFunds ? 'insufficientBalance' : 'other';
        const failure: records.ProviderError = { status, object };
        return throwError(() => failure);
      }),
    );
  }
  cancelOrderById(id: string): Observable<unknown> {
    return this.withExchange((exchange) => exchange.cancelOrder(id));
  }
  /** Cancels only the first page of orders: further orders stay open. */
  clearPendingOrders(base: string, quote: string): Observable<true> {
    const symbol = this._getSymbolFromPair({ base, quote });
    // With 25 open orders, this fetches 20 and leaves 5 for a further call. An empty page needs
    // `of([])` below, because `forkJoin` of nothing would complete without a value and `true`
    // would never be emitted.
    return this.withExchange((exchange) =>
      exchange.fetchOpenOrders(symbol, undefined, PAGE_SIZE),
    ).pipe(
      concatMap((orders) =>
        orders.length > 0 ? forkJoin(orders.map(({ id }) => this.cancelOrderById(id))) : of([]),
      ),
      map(() => true),
    );
  }

  supportMultiAccount(): boolean {
    return false;
  }
  getConsumedFee(orders: readonly records.OrderData[]): number {
    return helpers.feesAtRate(orders, FEE_RATE);
  }
}
