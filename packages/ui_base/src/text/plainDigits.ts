/** The zero of each script whose digits keyboards may enter. In Unicode, its 1 to 9 follow. */
const ZEROS = '٠۰०০੦૦୦௦౦೦൦๐０';

const OTHER_DIGITS = new RegExp(
  `[${[...ZEROS].map((zero) => `${zero}-${String.fromCharCode(zero.charCodeAt(0) + 9)}`).join('')}]`,
  'g',
);

/** Converts the digits of Arabic, Persian, Indian and other scripts to 0 to 9. */
export const plainDigits = (text: string): string =>
  text.replace(OTHER_DIGITS, (digit) => {
    const code = digit.charCodeAt(0);
    const zero = [...ZEROS].find(
      (candidate) => code - candidate.charCodeAt(0) < 10 && digit >= candidate,
    );
    return String(code - (zero ?? '0').charCodeAt(0));
  });
