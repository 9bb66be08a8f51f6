import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/** The usual fee rates of exchanges, in per cent. */
export const FEE_PRESETS = [0.25, 0.2, 0.15, 0.1, 0.075, 0.05, 0.025, 0.02, 0.01] as const;

export const percentOfRate = (rate: DecimalInput): string => SafeDecimal.mul(rate, 100).toFixed();

/** Converts a fee rate from per cent to a fraction, as the service expects it. */
export const rateOfPercent = (percent: DecimalInput): string =>
  SafeDecimal.div(percent, 100).toFixed();
