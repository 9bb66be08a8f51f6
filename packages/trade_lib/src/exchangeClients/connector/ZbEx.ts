import { knownClass } from './droppedExchange';
import type { LibraryOrder } from './library';
import { transfer2ConnectorClass } from './transfer2ConnectorClass';

const PAGE = 200;

export class ZbEx extends transfer2ConnectorClass(knownClass('zb')) {
  /** The exchange has one list of orders, of every state. */
  override async fetchClosedOrders(
    symbol?: string,
    since?: number,
    _limit?: number,
    params: object = {},
  ): Promise<LibraryOrder[]> {
    const orders = await this.fetchOrders(symbol, since, PAGE, params);
    return orders.filter(({ status }) => status === 'closed');
  }
}
