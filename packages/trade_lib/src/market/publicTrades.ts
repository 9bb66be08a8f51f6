import { map, type Observable } from 'rxjs';
import { memberOf } from '../checks/fromOutside';
import type { AdapterState } from '../context/AdapterContext';
import type { PublicTrade } from '../pairs/PublicTrade';
import { DataType, type RawTrade, readTrade } from './marketRecords';
import { marketChannel } from './orderBook';
import { pushedRows } from './pushedRows';

function readPublicTrade(raw: RawTrade): PublicTrade {
  const { symbol, ...trade } = readTrade(raw);
  return { ...trade, symobol: symbol };
}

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
    map((trades) => trades.map(readPublicTrade)),
  );
