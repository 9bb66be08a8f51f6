/*
 * Works with a Gate.io client, takes the merging of order books from its base class, and lists a
 * pair's open orders.
 */
import type { Observable } from 'rxjs';
import { GateioEx } from '../exchangeClients/connector/GateioEx';
import { ChangedLevelsAdapter } from './bookMerge';
import { type OrderRow, openOrderRows } from './orderLists';

export class GateIOExchangeAPIAdapterImpl extends ChangedLevelsAdapter {
  override apiImpl = new GateioEx(this.apiKey);

  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> =>
    openOrderRows(this.apiImpl, base, quote);
}
