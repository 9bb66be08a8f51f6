/*
 * Translates between our own REST clients and the interface of local adapters. A call turns the
 * symbol into the client's pair where one is needed, takes the first value of the client's stream
 * as a promise, and renames the fields of the records. Order types and states go through tables,
 * so a value that is not listed there is an error.
 */
import { firstValueFrom, map, type Observable } from 'rxjs';
import type {
  ExchangeClient,
  UnifiedMarket,
  UnifiedOrder,
  UnifiedOrderBook,
  UnifiedTicker,
} from '../exchangeClients/ExchangeClient';
import type { BaseAPI } from '../exchangeClients/rest/BaseAPI';
import type { ClientOrder, ClientSymbolInfo } from '../exchangeClients/rest/clientRecords';

/**
 * A stop-limit order is reported as a plain limit order.
 */
const types = new Map([
  ['limit', 'limit'],
  ['stop-limit', 'limit'],
  ['market', 'market'],
] as const);

/**
 * The order states of our own REST clients, and their names in local adapters. Orders that are
 * partly filled count as closed.
 */
const statuses = new Map([
  ['open', 'open'],
  ['filled', 'closed'],
  ['partially_filled', 'closed'],
  ['closed', 'closed'],
  ['canceled', 'canceled'],
] as const);

/**
 * Throws for a name that isn't in the table. One order with an unknown type or state therefore
 * makes the whole list of orders fail, instead of appearing with a wrong state.
 */
function lookUp<T>(values: ReadonlyMap<string, T>, kind: string, name: string): T {
  const value = values.get(name);
  if (!value) throw new Error(`Unknown ${kind}: ${name}`);
  return value;
}

const _parseOrderType = (type: string) => lookUp(types, 'type', type);
const _parseOrderStatus = (status: string) => lookUp(statuses, 'status', status);

/**
 * Derives what the client's record doesn't state: an order for 10 of which 4 are filled gets a
 * `remaining` of 6.
 */
function _parseAccountOrder(order: ClientOrder): UnifiedOrder {
  const { price, qty, execQty, commission } = order;
  return {
    type: _parseOrderType(order.type),
    status: _parseOrderStatus(order.status),
    id: order.id,
    symbol: order.pair.symbol,
    timestamp: order.timestamp,
    side: order.side,
    price,
    cost: price * qty,
    amount: qty,
    filled: execQty,
    remaining: qty - execQty,
    fee: { currency: commission.currency, cost: commission.qty },
  };
}

/**
 * The client's record is not asked whether the pair can be traded: `active` is true for whatever
 * it lists.
 */
const marketOf = (info: ClientSymbolInfo): UnifiedMarket => ({
  symbol: info.pair.symbol,
  base: info.pair.base,
  quote: info.pair.quote,
  active: true,
  precision: { amount: info.basePrecision, price: info.quotePrecision },
  limits: {
    amount: { min: info.minQty, max: info.maxQty },
    price: { min: info.minPrice, max: info.maxPrice },
    cost: { min: info.minCost, max: info.maxCost },
  },
});

/** Gives one of our own REST clients the interface that local adapters use. */
export class ExchangeAdapterConnector implements ExchangeClient {
  /**
   * Tells callers that trades can't be queried here; `fetchTrades` below throws.
   */
  readonly has = { fetchTrades: false };

  constructor(readonly clientAPI: BaseAPI) {}

  /**
   * Unsubscribes after the first value. The promise is rejected when the stream fails, when it
   * ends without a value, or when `read` throws.
   */
  private readFirst<From, To>(stream: Observable<From>, read: (value: From) => To): Promise<To> {
    return firstValueFrom(stream.pipe(map(read)));
  }

  fetchMarkets(): Promise<UnifiedMarket[]> {
    return this.readFirst(this.clientAPI.querySymbolInfo(), (list) => list.map(marketOf));
  }
  fetchTicker(symbol: string): Promise<UnifiedTicker> {
    const { clientAPI } = this;
    // The symbol is resolved before there is a promise, so an error thrown by `resolveSymbol`
    // reaches the caller directly and not as a rejection. The same holds for the other methods
    // that take a symbol.
    const stream = clientAPI.queryTicker(clientAPI.resolveSymbol(symbol));
    // Fields other than the pair and the two volumes keep their names and pass through unchanged.
    return this.readFirst(stream, ({ pair, baseVol, quoteVol, ...ticker }) => ({
      symbol: pair.symbol,
      ...ticker,
      baseVolume: baseVol,
      quoteVolume: quoteVol,
    }));
  }
  fetchOrderBook(symbol: string): Promise<UnifiedOrderBook> {
    const { clientAPI } = this;
    const stream = clientAPI.queryDepth(clientAPI.resolveSymbol(symbol));
    return this.readFirst(stream, ({ bids, asks }) => ({ bids, asks }));
  }
  fetchBalance(): Promise<Record<string, unknown>> {
    // Turns the rows into an object with the currency as the key. If a currency occurred twice,
    // the later row would win.
    return this.readFirst(this.clientAPI.queryBalance(), (rows) =>
      Object.fromEntries(rows.map(({ currency, ...balance }) => [currency, balance])),
    );
  }
  createOrder(
    symbol: string,
    type: string,
    side: string,
    amount: number | string,
    price: number | string,
  ): Promise<{ id: string }> {
    const pair = this.clientAPI.resolveSymbol(symbol);
    // The client calls the amount `qty`. Amount and price are passed on as they come, as numbers
    // or text.
    const stream = this.clientAPI.createOrder({ pair, side, type, price, qty: amount });
    return this.readFirst(stream, (id) => ({ id }));
  }
  cancelOrder(id: string, symbol: string): Promise<{ id: string }> {
    const pair = this.clientAPI.resolveSymbol(symbol);
    return this.readFirst(this.clientAPI.cancelOrder({ pair, id }), (cancelledId) => ({
      id: cancelledId,
    }));
  }
  fetchOpenOrders(symbol: string): Promise<UnifiedOrder[]> {
    const stream = this.clientAPI.queryOpenOrder(this.clientAPI.resolveSymbol(symbol));
    return this.readFirst(stream, (orders) => orders.map(_parseAccountOrder));
  }
  fetchClosedOrders(symbol: string): Promise<UnifiedOrder[]> {
    const stream = this.clientAPI.queryCloseOrder(this.clientAPI.resolveSymbol(symbol));
    return this.readFirst(stream, (orders) => orders.map(_parseAccountOrder));
  }

  /**
   * Throws at once instead of returning a rejected promise. The return type `never` still fits the
   * interface, since it can stand for any type.
   */
  fetchOrder(): never {
    throw new Error(`${this.clientAPI.exchangeName()} has no query for one order`);
  }
  fetchTrades(): never {
    throw new Error(`${this.clientAPI.exchangeName()} has no query for trades`);
  }
}
