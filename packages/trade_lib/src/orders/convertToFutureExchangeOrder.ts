import { ExchangeID } from '../exchanges/ExchangeID';
import { coinNames } from '../pairs/coinNames';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { convertFutureOrder } from './conversion/futureOrder';
import type { FutureExchangeOrder } from './ExchangeOrder';
import type { FutureOrderRecord } from './wire/futureOrderRecord';

/** An order of the futures account, its coin named as the cached symbols of the swap market do. */
export function convertToFutureExchangeOrder(
  record: FutureOrderRecord | null | undefined,
): FutureExchangeOrder | undefined {
  const symbols = getTradeDependencyInstance().getMarketSymbol(ExchangeID.QUILMO_SWAP);
  return convertFutureOrder(record, coinNames(symbols));
}
