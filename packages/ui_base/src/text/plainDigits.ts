/** The zero of each script whose digits keyboards may enter. In Unicode, its 1 to 9 follow. */
const ZEROS = '٠۰०০੦૦୦௦౦೦൦๐０';

const PLAIN_DIGITS = new Map(
  [...ZEROS].flatMap((zero) =>
    Array.from({ length: 10 }, (_, digit) => [
      String.fromCharCode(zero.charCodeAt(0) + digit),
      String(digit),
    ]),
  ),
);

/** Converts the digits of Arabic, Persian, Indian and other scripts to 0 to 9. */
export const plainDigits = (text: string): string =>
  text.replace(/\D/g, (sign) => PLAIN_DIGITS.get(sign) ?? sign);
