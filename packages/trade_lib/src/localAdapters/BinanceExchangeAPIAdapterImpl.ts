/*
 * Connects the common adapter to a Binance client that works with the user's key. It adds the
 * exchange's time, the cancelling of an order and a list of a pair's orders, and takes balances
 * and trades from the base class under further names.
 */
import { defer, map, type Observable } from 'rxjs';
import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { BinanceEx } from '../exchangeClients/connector/BinanceEx';
import type { ApiKeyInfo } from '../keys/ApiKeyInfo';
import type { ExchangeOrder } from '../orders/ExchangeOrder';
import { handleState } from '../orders/orderState';
import { type OrderRow, orderRow } from './orderLists';

/** The exchange rejects signed requests that take longer than this to arrive. */
const RECEIVE_WINDOW_MS = 15_000;

export class BinanceExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  /**
   * Set in the constructor, after the field initializers have run. These may therefore use it only
   * inside functions that are called later.
   */
  override apiImpl: BinanceEx;

  constructor(apiKey: ApiKeyInfo) {
    super(apiKey);
    this.apiImpl = new BinanceEx(apiKey);
    // Merged into the existing options, so that the client's other settings stay in force.
    Object.assign(this.apiImpl.options, {
      adjustForTimeDifference: true,
      recvWindow: RECEIVE_WINDOW_MS,
    });
  }

  /** Fetches the exchange's time, in milliseconds since 1970. */
  getTime = (): Observable<number> =>
    defer(() => this.apiImpl.publicGetTime()).pipe(
      map(({ serverTime }) => {
        // The client keeps the time as well, but only once someone subscribes and the answer
        // arrives.
        this.apiImpl._serverTime = serverTime;
        return serverTime;
      }),
    );

  _getBalances = this.getCustomBalancesObservable;

  protected override sendCancel(
    _client: unknown,
    { id, base, quote }: ExchangeOrder,
  ): Promise<unknown> {
    // The symbol is left out only when both coins are missing; one of them is enough to build it.
    return this.apiImpl.cancelOrder(id, base || quote ? this._toSymbol(base, quote) : undefined);
  }

  /** Fetches all orders of a pair, whatever their state. */
  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> => {
    const toRow = orderRow({ base, quote });
    return defer(() => this.apiImpl.fetchOrders(this._toSymbol(base, quote))).pipe(
      map((orders) =>
        orders.map((order) => {
          const row = toRow(order);
          // The two fee fields come after the spread, so they are null whatever the row contained.
          const exchangeCustomOrder = { ...row.exchangeCustomOrder, fee: null, feeCoin: null };
          return { ...row, isRunning: handleState(row.state), exchangeCustomOrder };
        }),
      ),
    );
  };

  _queryTrades = this._queryConnectorTrades;
  queryTrades = this._queryConnectorTrades;
}
