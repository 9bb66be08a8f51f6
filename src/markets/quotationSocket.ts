import { QuotationSocketMgr } from '@kestrelvane/trade_processors';

let socket: QuotationSocketMgr | undefined;

/**
 * The one connection to the quotation service. Made on first need, since it asks the host services
 * for its address. It lies apart from the providers, which bring the whole trade library with them.
 */
export function getQuotationWebSocket(): QuotationSocketMgr {
  socket ??= new QuotationSocketMgr({ oncePerFrame: true });
  return socket;
}
