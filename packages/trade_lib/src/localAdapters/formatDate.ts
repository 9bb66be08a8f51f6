const twoDigits = (value: number, run: string) =>
  run.length === 1 ? String(value) : `0${value}`.slice(-2);

/**
 * Writes a local date by a pattern like "yyyy-MM-dd hh:mm:ss": the first run of each letter becomes
 * its figure. "q" is the quarter, and "S" the milliseconds.
 */
export function formatDate(date: Date, pattern: string): string {
  const figures: [RegExp, number][] = [
    [/M+/, date.getMonth() + 1],
    [/d+/, date.getDate()],
    [/h+/, date.getHours()],
    [/m+/, date.getMinutes()],
    [/s+/, date.getSeconds()],
    [/q+/, Math.floor(date.getMonth() / 3) + 1],
    [/S/, date.getMilliseconds()],
  ];
  const year = String(date.getFullYear());
  return figures.reduce(
    (text, [letters, value]) => text.replace(letters, (run) => twoDigits(value, run)),
    pattern.replace(/y+/, (run) => year.slice(-run.length)),
  );
}
