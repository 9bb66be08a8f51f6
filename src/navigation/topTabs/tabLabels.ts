export interface LabelWidths {
  /** The width of a tab's label while another tab is focused. */
  width: number;
  focusedWidth: number;
}

/**
 * Whether the labels don't fit into the bar when the label that grows most is focused. Only such a
 * row scrolls.
 */
export const isTooWide = (labels: readonly LabelWidths[], barWidth: number): boolean => {
  const growth = Math.max(0, ...labels.map(({ width, focusedWidth }) => focusedWidth - width));
  return labels.reduce((sum, { width }) => sum + width, growth) > barWidth;
};

/** Returns where a label begins if no label before it is focused. */
export const getLabelStart = (labels: readonly LabelWidths[], index: number, gap: number): number =>
  labels.slice(0, index).reduce((sum, { width }) => sum + width + gap, 0);

interface RowPosition {
  index: number;
  barWidth: number;
  scrollOffset: number;
  gap: number;
}

/**
 * Returns the scroll offset at which the focused label and, if there is room, its neighbour are
 * visible; undefined if the row needn't scroll.
 */
export const getScrollTarget = (
  labels: readonly LabelWidths[],
  { index, barWidth, scrollOffset, gap }: RowPosition,
): number | undefined => {
  const focused = labels[index];
  if (!focused) return undefined;
  const start = getLabelStart(labels, index, gap);
  const centre = start + focused.focusedWidth / 2;

  if (centre - scrollOffset < barWidth / 2) {
    if (scrollOffset === 0) return undefined;
    const before = labels[index - 1];
    const beforeStart = before ? start - gap - before.width : start;
    const target = beforeStart + barWidth / 2 < centre ? start : beforeStart;
    return target > scrollOffset ? undefined : target;
  }

  const end = start + focused.focusedWidth;
  const after = labels[index + 1];
  const afterEnd = after ? end + gap + after.width : end;
  const target = (afterEnd - barWidth / 2 > centre ? end : afterEnd) - barWidth;
  return target < scrollOffset ? undefined : target;
};
