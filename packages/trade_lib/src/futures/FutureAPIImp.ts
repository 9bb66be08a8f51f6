/*
 * Sends the requests of one key's futures account and turns the answers into the app's own
 * records. Market data comes from the public host by plain requests, while account requests go to
 * the futures host through the key resolver's signer. Those all pass through `tradeRequest`, which
 * unwraps the answer or fails with a text; lists then go through `readList`, and orders through
 * `readOrders` as well. `getSymbol` finds pairs only after `getExchangeSymbols` or
 * `setExchangeSymbols` has stored them.
 */
import { defer, map, type Observable } from 'rxjs';
import { type LeverageConfigures, requestLeverageTable } from '../bots/leverageTable';
import type {
  FutureDirect,
  FutureIncomeType,
  FutureMarginType,
  FuturePositionSide,
} from '../enums/futureEnums';
import { ExchangeID } from '../exchanges/ExchangeID';
import { get } from '../http/plainRequests';
import { rawQuery } from '../http/rawQuery';
import { hosts, type WholeAnswer } from '../http/serviceCalls';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import { convertFutureOrder } from '../orders/conversion/futureOrder';
import { tryConvert } from '../orders/convertOrderList';
import type { FutureExchangeOrder } from '../orders/ExchangeOrder';
import type { FutureOrderRecord } from '../orders/wire/futureOrderRecord';
import { coinNameLookup } from '../pairs/coinNameLookup';
import type { ExchangeSymbol, Pair } from '../pairs/exchangeSymbols';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { acquireKeyResolver } from '../signing/KeyResolver';
import type { SignedMethod, SigningKey } from '../signing/Signer';
import { type FutureOrderRequest, orderBody } from './FutureOrderRequest';
import { type FutureMarketRecord, readFutureSymbols } from './futureSymbols';
import * as records from './records';

interface PageQuery {
  /** The time from which records are listed, in milliseconds since 1970. */
  since?: number;
  /**
   * Zero is left out of the query, just like undefined.
   */
  limit?: number;
  direct?: FutureDirect;
}

interface PairQuery extends PageQuery {
  symbol: Pair;
}

interface IncomeQuery extends PageQuery {
  symbol?: Pair;
  incomeType?: FutureIncomeType;
}

/**
 * The rate may arrive as a number or a text, so callers must convert it before they calculate.
 */
export interface FundingRateRow {
  last_funding_rate: number | string;
  next_funding_time: number;
}

export interface IsolateMarginChange {
  amount: number | string;
  direction: string;
  symbol: Pair;
  /**
   * Sent as null when it is missing or empty.
   */
  side?: FuturePositionSide | null;
}

/**
 * The form that requests use, such as "BTC.SWAP/USDT"; the keys of `symbolMap` have an underscore
 * instead.
 */
const textOf = ({ base, quote }: Pair) => `${base}/${quote}`;
const keyOf = ({ base, quote }: Pair) => `${base}_${quote}`;

/**
 * Picks the fields that a paged request sends, with the pair as text. Fields that are undefined
 * don't appear in the query.
 */
const pageOf = ({ symbol, since, limit, direct }: PairQuery) => ({
  symbol: textOf(symbol),
  since,
  limit,
  direct,
});

/** Requests for the futures account of one key. Each subscription sends the request again. */
export class FutureAPIImp {
  /** The futures pairs; null until they are loaded. */
  symbols: ExchangeSymbol[] | null = null;
  /** The futures pairs by name, such as "BTC.SWAP_USDT". */
  readonly symbolMap = new Map<string, ExchangeSymbol>();
  readonly keyResolver = acquireKeyResolver();

  constructor(readonly apiKey: ApiKeyInfo) {}

  getPublicHost(): string {
    return hosts().publicApiHost;
  }

  getFutureHost(): string {
    // Read from the host settings at each call, not kept in the instance.
    return hosts().futureApiHost;
  }

  getTokenParams(): Pick<ApiKeyInfo, 'market' | 'cloudKeyId'> {
    const { market, cloudKeyId } = this.apiKey;
    return { market, cloudKeyId };
  }

  /**
   * The same key as in `getTokenParams`, but with the field name that the signer expects.
   */
  getSignRequestParam(): SigningKey {
    const { market, cloudKeyId } = this.apiKey;
    return { market, keyId: cloudKeyId };
  }

  /**
   * Replaces the list and enters each pair in the map, where a pair with the same base and quote
   * takes the place of the earlier one.
   */
  setExchangeSymbols(symbols: ExchangeSymbol[]): void {
    this.symbols = symbols;
    for (const symbol of symbols) this.symbolMap.set(keyOf(symbol), symbol);
  }

  getInnerApiKeyInfo(): ApiKeyInfo {
    return this.apiKey;
  }

  /** Loads the futures pairs and stores them in `symbols`. */
  getExchangeSymbols(): Observable<ExchangeSymbol[]> {
    const url = this.publicUrl('/swap_markets', '/public/markets/');
    // `defer` delays the request until someone subscribes, and repeats it for each subscription.
    return defer(() => get<FutureMarketRecord[]>(url)).pipe(
      map((markets) => {
        const symbols = readFutureSymbols(markets);
        // The pairs are stored before they are emitted, so a subscriber can call `getSymbol` right
        // away.
        this.setExchangeSymbols(symbols);
        return symbols;
      }),
    );
  }

  /** Sends a signed request and emits the `data` of the response. */
  tradeRequest<T>(method: SignedMethod, url: string, body?: object): Observable<T | undefined> {
    // The body becomes text here, at the call, so later changes to the object don't reach the
    // request. GET and DELETE requests pass no body.
    return this.keyResolver.signer
      .getSignRequestV2<WholeAnswer<T>>(
        this.getSignRequestParam(),
        method,
        url,
        body && JSON.stringify(body),
      )
      .pipe(
        map(({ code, message, data }) => {
          // Anything but the number 0 is a failure, even an absent code. The thrown value is a
          // text, not an `Error`, and `map` delivers it to the subscriber's error handler.
          if (code !== 0) throw `code: ${code ?? 'unknown'}\nmessage: ${message ?? 'unknown'}`;
          return data;
        }),
      );
  }

  tradePostRequest<T>(url: string, body: object): Observable<T | undefined> {
    return this.tradeRequest('POST', url, body);
  }

  tradeGetRequest<T>(url: string): Observable<T | undefined> {
    return this.tradeRequest('GET', url);
  }

  tradeDeleteRequest<T>(url: string): Observable<T | undefined> {
    return this.tradeRequest('DELETE', url);
  }

  /** Moves margin into or out of an isolated position, once for each subscription. */
  changeFutureIsolateMargin(change: IsolateMarginChange): Observable<unknown> {
    const { amount, direction, symbol, side } = change;
    return this.tradePostRequest(`${this.getFutureHost()}/isolate_margin/`, {
      amount,
      direction,
      symbol: textOf(symbol),
      position_side: side || null,
    });
  }

  setFutureLeverage(
    base: string,
    quote: string,
    leverage: number | string,
    side?: FuturePositionSide | null,
  ): Observable<unknown> {
    // The leverage is sent as given, whether number or text, and without a side `position_side` is
    // null.
    return this.tradePostRequest(`${this.getFutureHost()}/leverage/`, {
      leverage,
      position_side: side || null,
      symbol: textOf({ base, quote }),
    });
  }

  setFutureMarginType(
    base: string,
    quote: string,
    margin_type: FutureMarginType,
    side?: FuturePositionSide | null,
  ): Observable<unknown> {
    return this.tradePostRequest(`${this.getFutureHost()}/margin_type/`, {
      margin_type,
      position_side: side || null,
      symbol: textOf({ base, quote }),
    });
  }

  /** Places a manual order, once for each subscription. */
  createManualOrder(request: FutureOrderRequest): Observable<unknown> {
    // `orderBody` throws for missing parameters or an order type that it doesn't handle. Inside
    // `defer` this reaches the subscriber as an error, and no request is sent; without it, the
    // call itself would throw.
    return defer(() => this.tradePostRequest(`${this.getFutureHost()}/order/`, orderBody(request)));
  }

  getFuturePositions(base?: string, quote?: string): Observable<records.FuturePosition[]> {
    // Both names are needed to narrow the list: with "BTC.SWAP" alone, the request asks for
    // positions without a symbol.
    const symbol = base && quote ? textOf({ base, quote }) : undefined;
    return this.readList('/position/', { symbol }, records.readPosition);
  }

  getFuturePositionSide(): Observable<unknown> {
    return this.tradeGetRequest(`${this.getFutureHost()}/position_side/`);
  }

  queryFutureOpenOrders({ symbol }: { symbol?: Pair } = {}): Observable<FutureExchangeOrder[]> {
    return this.readOrders('/open_orders/', { symbol: symbol && textOf(symbol) });
  }

  queryFutureClosedOrders(query: PairQuery): Observable<FutureExchangeOrder[]> {
    return this.readOrders('/closed_orders/', pageOf(query));
  }

  queryFutureIncome(query: IncomeQuery): Observable<records.FutureIncome[]> {
    // The pair is optional here, unlike in `pageOf`, so the parameters are put together
    // separately.
    const { symbol, incomeType, limit, since, direct } = query;
    const params = {
      symbol: symbol && textOf(symbol),
      income_type: incomeType,
      limit,
      since,
      direct,
    };
    return this.readList('/income/', params, records.readIncome);
  }

  queryFutureTrades(query: PairQuery): Observable<records.FutureTrade[]> {
    return this.readList('/trades/', pageOf(query), records.readTrade);
  }

  /** Cancels an order, and emits its id. */
  cancelFutureOrder({ orderId, symbol }: { orderId: string; symbol: Pair }): Observable<string> {
    // A DELETE request has no body here, so the pair travels in the query, after the order id in
    // the path.
    const query = rawQuery({ symbol: textOf(symbol) });
    // The answer's data is ignored. The id is emitted only if the code is 0; otherwise the
    // observable fails.
    return this.tradeDeleteRequest(`${this.getFutureHost()}/order/${orderId}/${query}`).pipe(
      map(() => orderId),
    );
  }

  getSymbol(base: string, quote: string): ExchangeSymbol | undefined {
    return this.symbolMap.get(keyOf({ base, quote }));
  }

  requestLeverageConfigures(): Observable<LeverageConfigures> {
    return requestLeverageTable('binance');
  }

  /**
   * Needs no signature, as it reads from the public host. The answer is a list even though one
   * pair is asked for.
   */
  getLastFundingRate(base: string, quote: string): Observable<FundingRateRow[]> {
    const url = this.publicUrl('/swap_last_funding_rate/', '/public/last_funding_rate/');
    return defer(() => get<FundingRateRow[]>(url, { symbol: textOf({ base, quote }) }));
  }

  /**
   * Fetches the ranks for auto-deleveraging: how soon the exchange would close each of the user's
   * positions to cover the losses of other traders.
   */
  queryFutureADL({ symbol }: { symbol?: Pair } = {}): Observable<records.FutureADLInfo[]> {
    return this.readList('/adl_quantile/', { symbol: symbol && textOf(symbol) }, records.readAdl);
  }

  /**
   * Builds the address of public market data. For the operator's exchange it is the first path
   * alone; for "binance" and "/public/markets/" it ends in "/binance/swap/public/markets/". The id
   * is compared exactly, without changing its case.
   */
  private publicUrl(pathOfOperator: string, path: string): string {
    const { market } = this.apiKey;
    const isOperatorExchange = market === ExchangeID.QUILMOV2;
    return this.getPublicHost() + (isOperatorExchange ? pathOfOperator : `/${market}/swap${path}`);
  }

  private readList<Row, Item>(
    path: string,
    query: Parameters<typeof rawQuery>[0],
    read: (row: Row, nameOf: (coin: string) => string) => Item,
  ): Observable<Item[]> {
    return this.tradeGetRequest<Row[] | null>(this.getFutureHost() + path + rawQuery(query)).pipe(
      map((rows) => {
        // Made once for each answer, when it arrives, from the pairs of the operator's swap
        // exchange, whichever exchange the key belongs to. The rows then share the lookup.
        const nameOf = coinNameLookup(
          getTradeDependencyInstance().getMarketSymbol(ExchangeID.QUILMO_SWAP),
        );
        // An answer without data gives an empty list.
        return (rows ?? []).map((row) => read(row, nameOf));
      }),
    );
  }

  /**
   * Fetches a list of orders. Leaves out those that can't be read or whose type the app doesn't
   * know.
   */
  private readOrders(
    path: string,
    query: Parameters<typeof rawQuery>[0],
  ): Observable<FutureExchangeOrder[]> {
    // An order that fails to convert becomes undefined and is then filtered out, so one bad row
    // doesn't lose the rest: of two orders, the first with a null symbol, only the second remains.
    return this.readList(path, query, (order: FutureOrderRecord, nameOf) =>
      tryConvert(order, () => convertFutureOrder(order, nameOf)),
    ).pipe(map((orders) => orders.filter((order) => order !== undefined)));
  }
}
