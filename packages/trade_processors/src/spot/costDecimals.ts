import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/**
 * The decimals of a pair's costs. Some exchanges don't publish them: then those of prices apply,
 * which are in the same coin.
 */
export const costDecimalsOf = ({ precisionCost, precision }: ExchangeSymbol): number =>
  precisionCost ?? precision;
