import { ExchangeID } from '../exchanges/ExchangeID';
import {
  MARKET_ORDER_SUPPORT_DESC,
  type MarketOrderSupportDesc,
} from '../exchanges/marketOrderSupportDesc';

/** What an exchange can do. Fails with a text for one that the table doesn't know. */
export function loadTradeExchangeInfo(exchange: string): MarketOrderSupportDesc {
  const id = exchange.toLowerCase().trim();
  // The operator's exchange under its older name.
  const info = MARKET_ORDER_SUPPORT_DESC[id === ExchangeID.QUILMO ? ExchangeID.QUILMOV2 : id];
  if (!info) throw `not support ${exchange} yet`;
  return info;
}
