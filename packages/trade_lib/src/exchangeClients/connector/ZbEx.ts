import { exchangeClass } from './droppedExchange';
import type { LibraryOrder } from './library';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

const PAGE_SIZE = 200;

export class ZbEx extends transfer2ConnectorClass(exchangeClass('zb')) {
  /** Picks the closed orders from the exchange's list, which contains the orders of all states. */
  override async fetchClosedOrders(
    symbol?: string,
    since?: number,
    _limit?: number,
    params: object = {},
  ): Promise<LibraryOrder[]> {
    const orders = await this.fetchOrders(symbol, since, PAGE_SIZE, params);
    return orders.filter(({ status }) => status === 'closed');
  }
}
