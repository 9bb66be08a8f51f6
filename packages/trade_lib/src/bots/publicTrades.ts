/*
 * Turns the frames of a pair's trade channel into lists of trades in the app's own form. A frame
 * is first brought to one shape, its rows are then read from it, and each row is converted on its
 * own.
 */
import { map, type Observable } from 'rxjs';
import type { AdapterState } from '../api/AdapterContext';
import { toSymbol } from '../api/exchangeSymbols';
import { marketChannel } from '../api/orderBook';
import type { PublicTrade } from '../api/PublicTrade';
import { pushedRows } from '../api/pushedRows';
import { DataType, type RawTrade } from '../sockets/marketRecords';

const readTrade = (trade: RawTrade): PublicTrade => ({
  base: trade.base,
  quote: trade.quote,
  symobol: toSymbol(trade.base, trade.quote),
  side: trade.buyer_maker ? 'buy' : 'sell',
  timestamp: trade.timestamp,
  price: trade.price,
  amount: trade.quantity,
  fee: 0,
  order: trade.origin_id,
  id: trade.origin_id,
});

/** The first frame may wrap its list once more: `{action: "since", data: […]}`. */
function withoutAction(frame: unknown): unknown {
  const data = typeof frame === 'object' && frame && 'data' in frame ? frame.data : undefined;
  // The frame `{data: {action: "since", data: [t]}}` gives its inner object, while `{data: [t]}`
  // stays whole, so either way the list lies under `data` when `pushedRows` gets it.
  return Array.isArray(data) ? frame : data;
}

/** What anybody trades in a pair, live. */
export const getTrades = (
  api: AdapterState,
  base: string,
  quote: string,
): Observable<PublicTrade[]> =>
  marketChannel(api, DataType.trade, base, quote).pipe(
    map(withoutAction),
    pushedRows<RawTrade>(),
    map((trades) => trades.map(readTrade)),
  );
