/** A row that is taller than the usual row height. */
export interface TallRow {
  index: number;
  /** The height beyond the usual row height. */
  extraHeight: number;
}

/**
 * Converts between indexes and offsets of the rows in a list in which a few rows are taller than
 * the others. `tallRows` must be in the order of their indexes.
 */
export const rowLayout = (rowHeight: number, tallRows: readonly TallRow[]) => ({
  offsetOf: (row: number): number =>
    tallRows.reduce(
      (start, { index, extraHeight }) => (index < row ? start + extraHeight : start),
      row * rowHeight,
    ),
  /** The index of the row at an offset. The index may be negative, or beyond the last row. */
  indexAt(offset: number): number {
    // The offset without the extra height of the rows above.
    let plainOffset = offset;
    for (const { index, extraHeight } of tallRows) {
      if (plainOffset < (index + 1) * rowHeight) break;
      plainOffset = Math.max(plainOffset - extraHeight, index * rowHeight);
    }
    return Math.floor(plainOffset / rowHeight);
  },
});
