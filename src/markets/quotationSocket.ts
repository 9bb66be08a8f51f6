import { QuotationSocketMgr } from '@kestrelvane/trade_processors';

/** Nobody reads a price that changes faster. */
const TICKER_INTERVAL_MS = 300;

let socket: QuotationSocketMgr | undefined;

/**
 * The one connection to the quotation service. Made on first need, since it asks the host services
 * for its address. It lies apart from the providers, which bring the whole trade library with them.
 */
export function getQuotationWebSocket(): QuotationSocketMgr {
  socket ??= new QuotationSocketMgr({ tickerInterval: TICKER_INTERVAL_MS });
  return socket;
}
