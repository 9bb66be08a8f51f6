import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/** Writes a number without an exponent: neither traders nor the service can read "1e-7". */
export const decimalText = (value: DecimalInput): string => new SafeDecimal(value).toFixed();
