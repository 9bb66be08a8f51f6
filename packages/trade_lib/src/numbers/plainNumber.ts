import { decimalText } from './priceText';

/** Writes a number without an exponent: exchanges don't read 1e-7. Texts stay unchanged. */
export const plainNumber = (value: number | string): string =>
  typeof value === 'number' ? decimalText(value) : value;
