import { SmartRebalanceMode } from '@kestrelvane/trade_lib';

/** The intervals at which a basket can rebalance. `param` is in seconds. */
export const PERIODS = [
  { param: '300', figure: 5, unit: 'minute' },
  { param: '900', figure: 15, unit: 'minute' },
  { param: '3600', figure: 1, unit: 'hour' },
  { param: '14400', figure: 4, unit: 'hour' },
] as const;

/** The deviations from a coin's percentage at which a basket can rebalance, as fractions. */
export const DEVIATIONS = ['0.0025', '0.005', '0.0075', '0.01'] as const;

export const defaultParam: Readonly<Record<SmartRebalanceMode, string>> = {
  [SmartRebalanceMode.periodic]: PERIODS[0].param,
  [SmartRebalanceMode.threshold]: DEVIATIONS[0],
};
