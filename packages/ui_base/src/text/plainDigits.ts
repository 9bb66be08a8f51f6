/** The zeros of the scripts that keyboards write digits in; each is followed by its 1 to 9. */
const ZEROS = '٠۰०০੦૦୦௦౦೦൦๐０';

const OTHER_DIGITS = new RegExp(
  `[${[...ZEROS].map((zero) => `${zero}-${String.fromCharCode(zero.charCodeAt(0) + 9)}`).join('')}]`,
  'g',
);

/** Writes the digits of Arabic, Persian, Indian and other scripts as 0 to 9. */
export const plainDigits = (text: string): string =>
  text.replace(OTHER_DIGITS, (digit) => {
    const code = digit.charCodeAt(0);
    const zero = [...ZEROS].find(
      (candidate) => code - candidate.charCodeAt(0) < 10 && digit >= candidate,
    );
    return String(code - (zero ?? '0').charCodeAt(0));
  });
