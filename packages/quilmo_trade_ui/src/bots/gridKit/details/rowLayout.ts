/** A row that is higher than all others. */
export interface TallRow {
  index: number;
  /** What it needs beyond the height of a row. */
  extraHeight: number;
}

/** Where the rows of a list stand that has few tall ones, given in their order. */
export const rowLayout = (rowHeight: number, tallRows: readonly TallRow[]) => ({
  offsetOf: (row: number): number =>
    tallRows.reduce(
      (start, { index, extraHeight }) => (index < row ? start + extraHeight : start),
      row * rowHeight,
    ),
  /** The row at a height; it may lie before the first or behind the last. */
  indexAt(height: number): number {
    // As if no row above were tall.
    let plain = height;
    for (const { index, extraHeight } of tallRows) {
      if (plain < (index + 1) * rowHeight) break;
      plain = Math.max(plain - extraHeight, index * rowHeight);
    }
    return Math.floor(plain / rowHeight);
  },
});
