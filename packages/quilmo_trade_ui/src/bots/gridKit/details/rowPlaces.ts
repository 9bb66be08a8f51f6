/** A row that is higher than all others. */
export interface TallRow {
  index: number;
  /** What it needs beyond the height of a row. */
  extra: number;
}

/** Where the rows of a list stand that has few tall ones, given in their order. */
export const placesOf = (rowHeight: number, tallRows: readonly TallRow[]) => ({
  startOf: (row: number): number =>
    tallRows.reduce(
      (start, { index, extra }) => (index < row ? start + extra : start),
      row * rowHeight,
    ),
  /** The row at a height; it may lie before the first or behind the last. */
  indexAt(height: number): number {
    // As if no row above were tall.
    let plain = height;
    for (const { index, extra } of tallRows) {
      if (plain < (index + 1) * rowHeight) break;
      plain = Math.max(plain - extra, index * rowHeight);
    }
    return Math.floor(plain / rowHeight);
  },
});
