import { ExchangeID } from '../exchanges/ExchangeID';
import { getTradeDependencyInstance } from '../registry/DataRetriver';
import { convertFutureOrder } from './conversion/futureOrder';
import type { FutureExchangeOrder } from './ExchangeOrder';
import type { FutureOrderRecord } from './wire/futureOrderRecord';

function swapMarketDisplay(base: string): string {
  const symbols = getTradeDependencyInstance().getMarketSymbol(ExchangeID.QUILMO_SWAP);
  return symbols.find((symbol) => symbol.base === base)?.baseDisplay ?? base;
}

/** An order of the futures account, its coin named as the cached symbols of the swap market do. */
export function convertToFutureExchangeOrder(
  record: FutureOrderRecord | null | undefined,
): FutureExchangeOrder | undefined {
  return convertFutureOrder(record, swapMarketDisplay);
}
