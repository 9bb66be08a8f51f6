import { ExchangeID } from './ExchangeID';
import { MARKET_ORDER_SUPPORT_DESC, type MarketOrderSupportDesc } from './marketOrderSupportDesc';

/**
 * The capabilities of an exchange. Throws a text for an exchange that the table doesn't contain.
 */
export function loadTradeExchangeInfo(exchange: string): MarketOrderSupportDesc {
  const id = exchange.toLowerCase().trim();
  // `QUILMO` is an older name of the operator's exchange.
  const info = MARKET_ORDER_SUPPORT_DESC[id === ExchangeID.QUILMO ? ExchangeID.QUILMOV2 : id];
  if (!info) throw `not support ${exchange} yet`;
  return info;
}
