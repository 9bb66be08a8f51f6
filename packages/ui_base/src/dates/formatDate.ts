/** The parts of a date after the year, in the order in which a pattern is filled. */
const PARTS: readonly { run: RegExp; width: number; read: (date: Date) => number }[] = [
  { run: /M+/, width: 2, read: (date) => date.getMonth() + 1 },
  { run: /d+/, width: 2, read: (date) => date.getDate() },
  { run: /h+/, width: 2, read: (date) => date.getHours() },
  { run: /m+/, width: 2, read: (date) => date.getMinutes() },
  { run: /s+/, width: 2, read: (date) => date.getSeconds() },
  { run: /q+/, width: 1, read: (date) => Math.floor(date.getMonth() / 3) + 1 },
  { run: /S+/, width: 3, read: (date) => date.getMilliseconds() },
];

/**
 * Writes a time in the phone's time zone. Only the first run of a letter is filled: a single
 * letter gives the bare number, a longer run (however long) the number with leading zeros.
 */
export const formatDate = (time: number, pattern: string): string => {
  const date = new Date(time);
  const year = String(date.getFullYear()).padStart(4, '0');
  return PARTS.reduce(
    (text, { run, width, read }) =>
      text.replace(run, (letters) =>
        String(read(date)).padStart(letters.length > 1 ? width : 1, '0'),
      ),
    pattern.replace(/y{1,4}/, (letters) => year.slice(-letters.length)),
  );
};
