import { decimalText } from '@kestrelvane/trade_lib';
import { plainDigits } from '@kestrelvane/ui_base';

/**
 * Converts the digits and marks of all keyboards to those of plain numbers, one for one: Chinese
 * keyboards type "。" and "，", Japanese ones "．" and "、", Arabic ones "٫" and "،".
 */
export const plainNumberCharacters = (text: string): string =>
  plainDigits(text)
    .replace(/[。．٫]/g, '.')
    .replace(/[，、،]/g, ',')
    .replace(/[−－]/g, '-');

/** Removes the name of a coin, which may contain digits: "12.5 C98", "1INCH 5". */
const withoutCoin = (text: string): string =>
  text.replace(/^\s*\S*\p{L}\S*\s+(?=[\d.,-])/u, '').replace(/(\d)\s+\S*\p{L}\S*\s*$/u, '$1');

const WITH_EXPONENT = /^\s*(-?)[^\d.,]*((?:\d*[.,])?\d+e[+-]?\d{1,2})\D*$/i;

/** Spreadsheets write very small and large numbers with an exponent: "9.5E-06" is 0.0000095. */
const withoutExponent = (text: string): string => {
  const [, sign = '', number] = WITH_EXPONENT.exec(text) ?? [];
  return number ? sign + decimalText(number.replace(',', '.')) : text;
};

/** Removes the currency signs and units of pasted numbers: "$97,000", "10,500.00 USDT". */
const withoutUnits = (text: string): string => text.trim().replace(/^(-?)\D*|\D+$/g, '$1');

/**
 * Also matches numbers that lack some marks, such as "1234,567.5". Indian numbers have groups of two
 * digits before the last one, which has three: "12,34,567.5".
 */
const GROUPED_BY_COMMAS = /^(-?[1-9][\d,]*,(?:\d{3})+)\.(\d*)$/;
const GROUPED_BY_POINTS = /^(-?[1-9]\d{0,2}(?:\.\d{3})+),(\d*)$/;

/** Removes grouping marks if there are decimals, too: "1,234.5" and "1.234,5" are both 1234.5. */
const withoutGroups = (number: string): string | undefined => {
  const [, whole, decimals] =
    GROUPED_BY_COMMAS.exec(number) ?? GROUPED_BY_POINTS.exec(number) ?? [];
  return whole && `${whole.replace(/[,.]/g, '')}.${decimals}`;
};

/** A single point is the decimal point, but "1.234.567" can only be a whole number. */
const GROUPED_WHOLE = /^-?[1-9]\d{0,2}(?:(?:,\d{2,3})*,\d{3}|(?:\.\d{3}){2,})$/;

/**
 * Turns a text into a plain number, or into the beginning of one. The first mark is the decimal
 * point. Decimals beyond `precision` are cut, never rounded.
 */
const toPlainNumber = (text: string, supportNegative: boolean, precision?: number): string => {
  const allowsDecimals = precision === undefined || precision > 0;
  let number = text.replace(/,/g, '.');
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

/** Reads typed text, in which "80,000" is 80 with three decimals. */
export const parseTypedNumber = (
  text: string,
  supportNegative = false,
  precision?: number,
): string => toPlainNumber(text.replace(/[^\d.,-]/g, ''), supportNegative, precision);

/**
 * Like `parseTypedNumber`, but also reads pasted texts with units or an exponent. In typed text, a
 * wrong key would make an exponent: an "e" between the digits of 15 means 100000.
 */
export const NumberInputParseValue = (
  text = '',
  supportNegative = false,
  precision?: number,
): string => {
  const number = withoutExponent(withoutCoin(plainNumberCharacters(text)));
  return toPlainNumber(withoutGroups(withoutUnits(number)) ?? number, supportNegative, precision);
};

/** Reads pasted text, in which "80,000" and "1.234.567" are whole numbers. */
export const parsePastedNumber = (
  text: string,
  supportNegative?: boolean,
  precision?: number,
): string => {
  const number = withoutUnits(withoutCoin(plainNumberCharacters(text)));
  const isWhole = GROUPED_WHOLE.test(number);
  const ungrouped = isWhole ? number.replace(/[,.]/g, '') : text;
  return NumberInputParseValue(ungrouped, supportNegative, precision);
};
