/*
 * Keeps a Bittrex order book up to date from a stream of changes. The first update becomes the
 * cached book; later ones change the levels of that same book, which is then sorted again.
 */
import { BaseExchangeAPIAdapterImpl } from '../adapters/BaseExchangeAPIAdapterImpl';
import { BittrexEx } from '../exchangeClients/connector/BittrexEx';
import type { OrderBook, OrderBookLevel } from '../market/marketRecords';
import { floatCompare } from '../numbers/floatCompare';
import { sortBook } from './bookMerge';
import { credentials } from './libraryClient';

const Change = { add: 0, remove: 1 } as const;

/**
 * A change of one level of the order book. `type` says whether the level is new or removed; with
 * any other value, or none, its quantity has changed.
 */
interface ChangedLevel extends OrderBookLevel {
  type?: number;
}

interface ChangedBook extends OrderBook {
  bids: ChangedLevel[];
  asks: ChangedLevel[];
}

/**
 * Applies the changes in their order and leaves the old array as it was. With levels at 10 and 11,
 * removing 10 leaves 11; removing 12 has no effect.
 */
function changeLevels(
  oldLevels: OrderBookLevel[],
  changes: readonly ChangedLevel[],
): OrderBookLevel[] {
  let levels = [...oldLevels];
  for (const change of changes) {
    const isSame = ({ price }: OrderBookLevel) => floatCompare(price, change.price);
    if (change.type === Change.remove) {
      levels = levels.filter((level) => !isSame(level));
      continue;
    }
    // A new level isn't searched for, and a changed level whose price isn't found is treated like
    // a new one: both give -1 and are appended. The result is therefore unsorted until
    // `mergeOrderBook` sorts the book.
    const index = change.type === Change.add ? -1 : levels.findIndex(isSame);
    if (index < 0) levels.push(change);
    else levels[index] = change;
  }
  return levels;
}

export class BittrexExchangeAPIAdapterImpl extends BaseExchangeAPIAdapterImpl {
  override apiImpl = new BittrexEx(credentials(this.apiKey));

  override mergeOrderBook = (update: ChangedBook): OrderBook => {
    const book = this.exchangeOrderBookCache;
    if (!book) {
      this.exchangeOrderBookCache = update;
      return update;
    }
    book.bids = changeLevels(book.bids, update.bids);
    book.asks = changeLevels(book.asks, update.asks);
    this._sortOrderBookList();
    // This is the cached object itself, so whoever keeps it sees later updates too.
    return book;
  };
  _sortOrderBookList = (): void => {
    if (this.exchangeOrderBookCache) sortBook(this.exchangeOrderBookCache);
  };
}
