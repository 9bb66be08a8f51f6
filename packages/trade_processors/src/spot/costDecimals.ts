import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** Not every exchange says how finely it counts costs; prices are counted in the same coin. */
export const costDecimalsOf = ({ precisionCost, precision }: ExchangeSymbol): number =>
  precisionCost ?? precision;
