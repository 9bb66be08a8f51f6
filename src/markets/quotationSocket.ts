import { QuotationSocketMgr } from '@kestrelvane/trade_processors';
import { deadConnections } from '../device/deadConnections';
import { networkReturns } from '../device/networkReturns';

/** Nobody reads a price that changes faster. */
const TICKER_INTERVAL_MS = 300;

function connect(): QuotationSocketMgr {
  const made = new QuotationSocketMgr({
    tickerInterval: TICKER_INTERVAL_MS,
    onSilence: () => deadConnections.next(),
  });
  networkReturns.subscribe(() => made.start());
  return made;
}

let socket: QuotationSocketMgr | undefined;

/**
 * The one connection to the quotation service. Made on first need, since it asks the host services
 * for its address. It lies apart from the providers, which bring the whole trade library with them.
 */
export function getQuotationWebSocket(): QuotationSocketMgr {
  socket ??= connect();
  return socket;
}
