import { plainDigits } from '@kestrelvane/ui_base';

/** The names of some coins hold digits: "12.5 C98", "5 1INCH". */
const withoutCoin = (text: string): string => text.replace(/(\d)\s+\S*\p{L}\S*\s*$/u, '$1');

/** Pasted figures come with currency signs and units: "$97,000", "10,500.00 USDT". */
const withoutUnits = (text: string): string => text.trim().replace(/^(-?)\D*|\D+$/g, '$1');

const GROUPED_BY_COMMAS = /^(-?[1-9]\d{0,2}(?:,\d{3})+)\.(\d+)$/;
const GROUPED_BY_POINTS = /^(-?[1-9]\d{0,2}(?:\.\d{3})+),(\d+)$/;

/** Pasted figures come with grouping marks: "1,234.5" and "1.234,5" are both 1234.5. */
const withoutGroups = (text: string): string => {
  const figure = withoutUnits(text);
  const [, whole, decimals] =
    GROUPED_BY_COMMAS.exec(figure) ?? GROUPED_BY_POINTS.exec(figure) ?? [];
  return whole ? `${whole.replace(/[,.]/g, '')}.${decimals}` : text;
};

const GROUPED_WHOLE = /^-?[1-9]\d{0,2}(?:,\d{3})+$/;

/** "80,000" is 80000 to somebody who has copied it; who types a comma means the decimal point. */
export const withoutPastedGroups = (text: string): string => {
  const figure = withoutUnits(withoutCoin(plainDigits(text)));
  return GROUPED_WHOLE.test(figure) ? figure.replaceAll(',', '') : text;
};

/**
 * Makes a typed or pasted text a plain number, or the beginning of one. Digits beyond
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
  const takesDecimals = precision === undefined || precision > 0;
  // Chinese keyboards write "。" for the point, Arabic ones "٫", others only a comma.
  let figure = withoutGroups(withoutCoin(plainDigits(text))).replace(/[,。٫]/g, '.');
  if (figure.startsWith('.')) {
    figure = takesDecimals ? `0${figure}` : figure.slice(1);
  }
  const sign = supportNegative && figure.startsWith('-') ? '-' : '';
  const [whole = '', ...rest] = figure.replace(/[^\d.]/g, '').split('.');
  if (rest.length === 0 || !takesDecimals) {
    return sign + whole;
  }
  return `${sign}${whole}.${rest.join('').slice(0, precision)}`;
};
