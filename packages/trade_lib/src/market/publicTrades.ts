import { map, type Observable } from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import type { AdapterState } from '../context/AdapterContext';
import { toSymbol } from '../pairs/exchangeSymbols';
import type { PublicTrade } from '../pairs/PublicTrade';
import { DataType, type RawTrade } from './marketRecords';
import { marketChannel } from './orderBook';
import { pushedRows } from './pushedRows';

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

/**
 * Unwraps the list of trades: in the first frame, it may be inside another record, `{action:
 * "since", data: […]}`.
 */
function withoutAction(frame: unknown): unknown {
  const data = memberOf(frame, 'data');
  return Array.isArray(data) ? frame : data;
}

/** Streams the trades of all users in a pair. */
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
