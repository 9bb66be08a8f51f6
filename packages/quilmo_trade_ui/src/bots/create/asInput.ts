import { decimalText, SafeDecimal } from '@kestrelvane/trade_lib';

/** Formats a number of a copied bot for an input field: without an exponent, "" for 0 or no number. */
export const asInput = (figure: number | null | undefined): string =>
  figure ? decimalText(figure) : '';

/** Formats a fraction for an input field that counts in per cent: 0.05 becomes "5". */
export const asPercentInput = (fraction: number | null | undefined): string =>
  asInput(SafeDecimal.mul(fraction, 100).toNumber());
