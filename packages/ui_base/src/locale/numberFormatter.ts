/** Anything that can be converted to a number, including `SafeDecimal`. */
export type Figure = number | string | { valueOf(): number | string } | null | undefined;

/** Formats a number in the user's locale. By default, its size determines the number of digits. */
export type Stn = (value: Figure, maximumDigits?: number, minimumDigits?: number) => string;

export type DigitOptions = Pick<
  Intl.NumberFormatOptions,
  'minimumFractionDigits' | 'maximumFractionDigits' | 'maximumSignificantDigits'
>;

/** Formats a number in the user's locale, with the digits that the caller wants. */
export type NumberFormat = (value: number, options: DigitOptions) => string;

const digitsBySize = (value: number): DigitOptions => {
  if (value >= 100) {
    return { minimumFractionDigits: 2, maximumFractionDigits: 2 };
  }
  if (value >= 1) {
    return { minimumFractionDigits: 4, maximumFractionDigits: 4 };
  }
  // Large losses keep all digits before the decimal point: four significant digits would turn a
  // loss of 12,346 into one of 12,350.
  return value <= -1000 ? { maximumFractionDigits: 0 } : { maximumSignificantDigits: 4 };
};

/**
 * Limits the number of digits, because `Intl` throws for invalid counts, which markets may send.
 */
const clampDigits = (digits: number) => Math.min(Math.max(digits || 0, 0), 20);

const fixedDigits = (maximum: number, minimum: number): DigitOptions => {
  const maximumFractionDigits = clampDigits(maximum);
  return {
    maximumFractionDigits,
    minimumFractionDigits: Math.min(clampDigits(minimum), maximumFractionDigits),
  };
};

/**
 * Returns "en" for locales with a decimal comma. Entered and received amounts always have a decimal
 * point: next to "1.250,75", the amount "9.716" would look like nine thousand coins instead of
 * nine.
 */
const localeWithPoint = (locale: string) =>
  new Intl.NumberFormat(locale).format(0.5).includes('.') ? locale : 'en';

export const createNumberFormat = (locale: string): NumberFormat => {
  const formatLocale = localeWithPoint(locale);
  // Formats that have already been created. Creating one is far slower than using it, and price
  // lists format hundreds of numbers a second.
  const formats = new Map<string, Intl.NumberFormat>();

  return (value, options) => {
    const key = `${options.minimumFractionDigits}:${options.maximumFractionDigits}:${options.maximumSignificantDigits}`;
    let format = formats.get(key);
    if (!format) {
      format = new Intl.NumberFormat(formatLocale, options);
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
