import { type DecimalInput, SafeDecimal } from '@kestrelvane/trade_lib';

/** Never with an exponent: neither traders nor the service read "1e-7". */
export const decimalText = (value: DecimalInput): string => new SafeDecimal(value).toFixed();
