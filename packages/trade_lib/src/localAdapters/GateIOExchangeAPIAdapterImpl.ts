import type { Observable } from 'rxjs';
import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { GateioEx } from '../exchangeClients/connector/GateioEx';
import type { OrderBook } from '../market/marketRecords';
import { applyChanges, type BookUpdate, sortAndTrimBook } from './bookMerge';
import { type OrderRow, openOrderRows } from './orderLists';

export class GateIOExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new GateioEx(this.apiKey);

  queryCustomOrdersRestApi = (base: string, quote: string): Observable<OrderRow[]> =>
    openOrderRows(this.apiImpl, base, quote);

  override mergeOrderBook = (update: BookUpdate): OrderBook => {
    const book = this.exchangeOrderBookCache;
    if (!book || update.clean !== false) {
      this.exchangeOrderBookCache = update;
      return update;
    }
    applyChanges(book, update);
    this._sortOrderBookList();
    return book;
  };
  _sortOrderBookList = (): void => {
    if (this.exchangeOrderBookCache) sortAndTrimBook(this.exchangeOrderBookCache);
  };
}
