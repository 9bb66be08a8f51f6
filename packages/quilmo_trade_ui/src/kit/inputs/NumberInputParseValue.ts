import { decimalText } from '@kestrelvane/trade_lib';
import { plainDigits } from '@kestrelvane/ui_base';

const WITH_EXPONENT = /^-?\d+(?:\.\d+)?e[+-]?\d{1,2}$/i;

/** Spreadsheets write very small and large numbers with an exponent: "9.5E-06" is 0.0000095. */
const withoutExponent = (text: string): string => {
  const number = text.trim().replace(',', '.');
  return WITH_EXPONENT.test(number) ? decimalText(number) : text;
};

/** Removes the name of a coin, which may contain digits: "12.5 C98", "5 1INCH". */
const withoutCoin = (text: string): string => text.replace(/(\d)\s+\S*\p{L}\S*\s*$/u, '$1');

/** Removes the currency signs and units of pasted numbers: "$97,000", "10,500.00 USDT". */
const withoutUnits = (text: string): string => text.trim().replace(/^(-?)\D*|\D+$/g, '$1');

/** Indian numbers have groups of two digits before the last one, which has three: "12,34,567.5". */
const GROUPED_BY_COMMAS = /^(-?[1-9]\d{0,2}(?:,\d{2,3})*,\d{3})\.(\d+)$/;
const GROUPED_BY_POINTS = /^(-?[1-9]\d{0,2}(?:\.\d{3})+),(\d+)$/;

/** Removes the grouping marks of pasted numbers: "1,234.5" and "1.234,5" are both 1234.5. */
const withoutGroups = (text: string): string => {
  const number = withoutUnits(text);
  const [, whole, decimals] =
    GROUPED_BY_COMMAS.exec(number) ?? GROUPED_BY_POINTS.exec(number) ?? [];
  return whole ? `${whole.replace(/[,.]/g, '')}.${decimals}` : text;
};

/** A single point is the decimal point, but "1.234.567" can only be a whole number. */
const GROUPED_WHOLE = /^-?[1-9]\d{0,2}(?:(?:,\d{2,3})*,\d{3}|(?:\.\d{3}){2,})$/;

/** Reads a pasted "80,000" as 80000. In typed text a comma is the decimal point. */
export const withoutPastedGroups = (text: string): string => {
  const number = withoutUnits(withoutCoin(plainDigits(text)));
  return GROUPED_WHOLE.test(number) ? number.replace(/[,.]/g, '') : text;
};

/**
 * Turns typed or pasted text into a plain number, or into the beginning of one. Decimals beyond
 * `precision` are cut, never rounded.
 */
export const NumberInputParseValue = (
  text: string | undefined,
  supportNegative = false,
  precision?: number,
): string => {
  if (!text) {
    return '';
  }
  const allowsDecimals = precision === undefined || precision > 0;
  // Accepts the decimal marks of all keyboards: Chinese ones type "。", Japanese ones "．", Arabic
  // ones "٫", and others only a comma.
  const plainText = withoutExponent(plainDigits(text));
  let number = withoutGroups(withoutCoin(plainText)).replace(/[,。．٫]/g, '.');
  if (number.startsWith('.')) {
    number = allowsDecimals ? `0${number}` : number.slice(1);
  }
  const sign = supportNegative && number.startsWith('-') ? '-' : '';
  const [whole = '', ...rest] = number.replace(/[^\d.]/g, '').split('.');
  if (rest.length === 0 || !allowsDecimals) {
    return sign + whole;
  }
  return `${sign}${whole}.${rest.join('').slice(0, precision)}`;
};
