/** The parts of a date after the year, in the order in which they are replaced in a pattern. */
const PARTS: readonly { letterGroup: RegExp; width: number; read: (date: Date) => number }[] = [
  { letterGroup: /M+/, width: 2, read: (date) => date.getMonth() + 1 },
  { letterGroup: /d+/, width: 2, read: (date) => date.getDate() },
  { letterGroup: /h+/, width: 2, read: (date) => date.getHours() },
  { letterGroup: /m+/, width: 2, read: (date) => date.getMinutes() },
  { letterGroup: /s+/, width: 2, read: (date) => date.getSeconds() },
  { letterGroup: /q+/, width: 1, read: (date) => Math.floor(date.getMonth() / 3) + 1 },
  { letterGroup: /S+/, width: 3, read: (date) => date.getMilliseconds() },
];

/**
 * Formats a time in the phone's time zone. Replaces only the first group of each letter: a single
 * letter gives the plain number, a longer group the number with leading zeros.
 */
export const formatDate = (time: number, pattern: string): string => {
  const date = new Date(time);
  const year = String(date.getFullYear()).padStart(4, '0');
  return PARTS.reduce(
    (text, { letterGroup, width, read }) =>
      text.replace(letterGroup, (letters) =>
        String(read(date)).padStart(letters.length > 1 ? width : 1, '0'),
      ),
    pattern.replace(/y{1,4}/, (letters) => year.slice(-letters.length)),
  );
};
