/*
 * Subscribes to a channel of the market stream and turns its frames into order books.
 * `marketChannel` opens the socket inside `requestWithRetry`, so a new connection sends the
 * subscription again. For books, `pushedRows` then drops frames without a list, and `_parseDepth`
 * reads the first row of what remains.
 */
import { map, type Observable } from 'rxjs';
import type { AdapterState } from '../context/AdapterContext';
import { requestWithRetry } from '../http/requestWithRetry';
import { hosts } from '../http/serviceCalls';
import { getWebSocketObservable } from '../sockets/connectWebSocket';
import { DataType, type OrderBook, type RawOrderBook, readLevels } from './marketRecords';
import { pushedRows } from './pushedRows';

/**
 * A channel of the market stream for one pair. Reconnects when the service closes the connection.
 */
export function marketChannel(
  { apiKey }: AdapterState,
  channel: typeof DataType.orderBook | typeof DataType.trade,
  base: string,
  quote: string,
): Observable<unknown> {
  const data = [{ exchange: apiKey.market, base, quote }];
  return requestWithRetry(
    () =>
      getWebSocketObservable(`${hosts().webSocketHost}/stream`, {
        action: 'subscribe',
        channel,
        data,
      }),
    { name: channel },
  );
}

export function _parseDepth(
  base: string,
  quote: string,
  [book]: readonly Partial<RawOrderBook>[],
): OrderBook {
  // An empty list, unlike a missing one, gets past `pushedRows` and ends up here. The throw
  // happens after `requestWithRetry` in the pipe, so it ends the stream instead of causing a
  // reconnect.
  if (!book) throw 'current exchange pair not supported';
  return { base, quote, bids: readLevels(book.bids ?? []), asks: readLevels(book.asks ?? []) };
}

export const getOrderBookDataFromKVServerObservable = (
  api: AdapterState,
  base: string,
  quote: string,
): Observable<OrderBook> =>
  marketChannel(api, DataType.orderBook, base, quote).pipe(
    pushedRows<RawOrderBook>(),
    map((books) => _parseDepth(base, quote, books)),
  );
