const formatNumber = (value: number, letters: string) =>
  letters.length === 1 ? String(value) : `0${value}`.slice(-2);

/**
 * Formats a local date with a pattern like "yyyy-MM-dd hh:mm:ss". "q" is the quarter, and "S" the
 * milliseconds. Only the first group of each letter is replaced.
 */
export function formatDate(date: Date, pattern: string): string {
  const values: [RegExp, number][] = [
    [/M+/, date.getMonth() + 1],
    [/d+/, date.getDate()],
    [/h+/, date.getHours()],
    [/m+/, date.getMinutes()],
    [/s+/, date.getSeconds()],
    [/q+/, Math.floor(date.getMonth() / 3) + 1],
    [/S/, date.getMilliseconds()],
  ];
  const year = String(date.getFullYear());
  return values.reduce(
    (text, [group, value]) => text.replace(group, (letters) => formatNumber(value, letters)),
    pattern.replace(/y+/, (letters) => year.slice(-letters.length)),
  );
}
