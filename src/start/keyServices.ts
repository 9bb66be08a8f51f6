import type { TradeDependency } from '@kestrelvane/trade_lib';
import { of, throwError } from 'rxjs';

/** What the trade library asks about the user's keys and the pairs of their exchanges. */
export const keyServices = {
  getTradingToken: () => throwError(() => new Error('No trading token without a key')),
  getMarketSymbol: () => [],
  getMarketSymbolAsync: () => of([]),
} satisfies Partial<TradeDependency>;
