export interface TallRow {
  index: number;
  /** How much higher the row is than the others. */
  extraHeight: number;
}

/**
 * Converts between the index of a row and its distance from the top of the list, where some rows
 * are higher than the others. `tallRows` must be sorted by index.
 */
export const rowLayout = (rowHeight: number, tallRows: readonly TallRow[]) => ({
  offsetOf: (row: number): number =>
    tallRows.reduce(
      (start, { index, extraHeight }) => (index < row ? start + extraHeight : start),
      row * rowHeight,
    ),
  /**
   * The index of the row at a distance from the top. It may be negative, or beyond the last row.
   */
  indexAt(offset: number): number {
    // The distance from the top if all rows had the same height.
    let plainOffset = offset;
    for (const { index, extraHeight } of tallRows) {
      if (plainOffset < (index + 1) * rowHeight) break;
      plainOffset = Math.max(plainOffset - extraHeight, index * rowHeight);
    }
    return Math.floor(plainOffset / rowHeight);
  },
});
