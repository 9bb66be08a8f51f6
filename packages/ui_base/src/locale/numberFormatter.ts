/** Anything that reads as a number, decimals of the trade library included. */
export type Figure = number | string | { valueOf(): number | string } | null | undefined;

/** Writes a figure in the user's locale; without digits their count follows from its size. */
export type Stn = (value: Figure, maximumDigits?: number, minimumDigits?: number) => string;

/** Writes a number in the user's locale, with digits as the caller counts them. */
export type NumberFormat = (value: number, options: Intl.NumberFormatOptions) => string;

const digitsBySize = (value: number): Intl.NumberFormatOptions => {
  if (value >= 100) {
    return { minimumFractionDigits: 2, maximumFractionDigits: 2 };
  }
  if (value >= 1) {
    return { minimumFractionDigits: 4, maximumFractionDigits: 4 };
  }
  // Four significant digits would turn a loss of 12,346 into one of 12,350.
  return value <= -1000 ? { maximumFractionDigits: 0 } : { maximumSignificantDigits: 4 };
};

/** A digit count of a market that is odd must not take the whole screen down. */
const clampDigits = (digits: number) => Math.min(Math.max(digits || 0, 0), 20);

const fixedDigits = (maximum: number, minimum: number): Intl.NumberFormatOptions => {
  const maximumFractionDigits = clampDigits(maximum);
  return {
    maximumFractionDigits,
    minimumFractionDigits: Math.min(clampDigits(minimum), maximumFractionDigits),
  };
};

/**
 * Amounts that are typed, sent or taken over as they come have a point. Where the locale writes a
 * comma, "1.250,75" beside "9.716" would turn nine coins into nine thousand.
 */
const localeWithPoint = (locale: string) =>
  new Intl.NumberFormat(locale).format(0.5).includes('.') ? locale : 'en';

export const createNumberFormat = (locale: string): NumberFormat => {
  const localeOfMarks = localeWithPoint(locale);
  // Making a format is far slower than using it, and price lists write hundreds a second.
  const formats = new Map<string, Intl.NumberFormat>();

  return (value, options) => {
    const key = `${options.minimumFractionDigits}:${options.maximumFractionDigits}:${options.maximumSignificantDigits}`;
    let format = formats.get(key);
    if (!format) {
      format = new Intl.NumberFormat(localeOfMarks, options);
      formats.set(key, format);
    }
    return format.format(value);
  };
};

export const createNumberFormatter =
  (formatNumber: NumberFormat): Stn =>
  (value, maximumDigits, minimumDigits = maximumDigits) => {
    const number = Number(value) || 0;
    const options =
      maximumDigits === undefined || minimumDigits === undefined
        ? digitsBySize(number)
        : fixedDigits(maximumDigits, minimumDigits);
    return formatNumber(number, options);
  };
