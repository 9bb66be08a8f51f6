import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import type { OrderBook, OrderBookLevel } from '../market/marketRecords';
import { floatCompare } from '../numbers/floatCompare';

/**
 * An update of an order book. `clean` is absent or true when it is a whole book, and false when it
 * contains only the changed levels.
 */
interface BookUpdate extends OrderBook {
  clean?: boolean;
}

const MAX_LEVELS = 20;

/** Sorts asks by rising and bids by falling price, in place. */
export function sortBook({ bids, asks }: OrderBook): void {
  const byPrice = (a: OrderBookLevel, b: OrderBookLevel) =>
    floatCompare(a.price, b.price) ? 0 : a.price - b.price;
  asks.sort(byPrice);
  bids.sort((a, b) => byPrice(b, a));
}

function sortAndTrimBook(book: OrderBook): void {
  sortBook(book);
  book.bids = book.bids.slice(0, MAX_LEVELS);
  book.asks = book.asks.slice(0, MAX_LEVELS);
}

function changeLevels(
  levels: OrderBookLevel[],
  changes: readonly OrderBookLevel[],
): OrderBookLevel[] {
  for (const change of changes) {
    const level = levels.find(({ price }) => price === change.price);
    if (level) level.quantity = change.quantity;
    else levels.push({ ...change });
  }
  return levels.filter(({ quantity }) => quantity > 0);
}

/** Applies changed levels to the book itself, not to a copy. A quantity of 0 removes a level. */
function applyChanges(book: OrderBook, update: OrderBook): void {
  book.bids = changeLevels(book.bids, update.bids);
  book.asks = changeLevels(book.asks, update.asks);
}

/** Base of adapters whose exchange sends a whole order book first, and then changed levels. */
export abstract class ChangedLevelsAdapter extends BaseExchangeAPIAdapterImpl {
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
