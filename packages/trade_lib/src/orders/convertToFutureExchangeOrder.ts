import { ExchangeID } from '../exchanges/ExchangeID';
import { coinNameLookup } from '../pairs/coinNameLookup';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { convertFutureOrder } from './conversion/futureOrder';
import type { FutureExchangeOrder } from './ExchangeOrder';
import type { FutureOrderRecord } from './wire/futureOrderRecord';

/**
 * Converts an order of the futures account. The coin's display name comes from the cached symbols
 * of the swap market.
 */
export function convertToFutureExchangeOrder(
  record: FutureOrderRecord | null | undefined,
): FutureExchangeOrder | undefined {
  const symbols = getTradeDependencyInstance().getMarketSymbol(ExchangeID.QUILMO_SWAP);
  return convertFutureOrder(record, coinNameLookup(symbols));
}
