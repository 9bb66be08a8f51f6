const twoDigits = (count: number) => String(count).padStart(2, '0');

/** Formats milliseconds as hours, minutes and seconds: "08:00:00". */
export function FormatSeconds(milliseconds: number): string {
  const seconds = Math.floor(milliseconds / 1000);
  return [Math.floor(seconds / 3600), Math.floor(seconds / 60) % 60, seconds % 60]
    .map(twoDigits)
    .join(':');
}
