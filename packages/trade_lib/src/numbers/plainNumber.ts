import { decimalText } from './priceText';

/** The shortest text of a number, never with an exponent: exchanges don't read 1e-7. */
export const plainNumber = (value: number | string): string =>
  typeof value === 'number' && Number.isFinite(value) ? decimalText(value) : String(value);
