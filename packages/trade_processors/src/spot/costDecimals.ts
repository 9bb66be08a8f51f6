import type { ExchangeSymbol } from '@kestrelvane/trade_lib';

/** Some exchanges don't publish the decimals of costs: then those of prices, the same coin, apply. */
export const costDecimalsOf = ({ precisionCost, precision }: ExchangeSymbol): number =>
  precisionCost ?? precision;
