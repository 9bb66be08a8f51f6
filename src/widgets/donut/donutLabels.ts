interface DonutLabel {
  text: string;
  /**
   * The points of the line from the slice to its label: the slice's edge, the bend, and the end
   * beside the text.
   */
  line: readonly [x: number, y: number][];
  isLeft: boolean;
}

const LINE_HEIGHT = 13;
/** The distance between the ring and the bends of the lines. */
const GAP = 7;
/** The length of the horizontal part of a line. */
const ARM_LENGTH = 12;

/** Returns half the width of a circle at the distance `height` above or below its centre. */
const halfWidthAt = (height: number, radius: number): number =>
  Math.sqrt(Math.max(0, radius ** 2 - height ** 2));

/** Moves overlapping labels apart, and keeps them between `lowest` and `highest`. */
function spreadApart(heights: readonly number[], lowest: number, highest: number): number[] {
  const placed: number[] = [];
  for (const [index, height] of heights.entries()) {
    placed.push(Math.max(height, lowest, (placed[index - 1] ?? -Infinity) + LINE_HEIGHT));
  }
  let limit = highest;
  return placed
    .reverse()
    .map((height) => {
      const kept = Math.min(height, limit);
      limit = kept - LINE_HEIGHT;
      return kept;
    })
    .reverse();
}

/**
 * Returns the positions of the labels around a donut chart, relative to its centre. Slices are in
 * clockwise order from the top.
 */
export function donutLabels(
  slices: readonly { value: number; text: string }[],
  { radius, height }: { radius: number; height: number },
): DonutLabel[] {
  const total = slices.reduce((sum, { value }) => sum + value, 0);
  let sumBefore = 0;
  const labels = slices.map(({ value, text }) => {
    const angle = total > 0 ? (2 * Math.PI * (sumBefore + value / 2)) / total : 0;
    sumBefore += value;
    return { text, x: Math.sin(angle), y: -Math.cos(angle) };
  });
  const outer = radius + GAP;
  return [false, true].flatMap((isLeft) => {
    const direction = isLeft ? -1 : 1;
    const side = labels.filter(({ x }) => x < 0 === isLeft).sort((a, b) => a.y - b.y);
    const edge = (height - LINE_HEIGHT) / 2;
    const heights = spreadApart(
      side.map(({ y }) => y * outer),
      -edge,
      edge,
    );
    return side.map(({ text, x, y }, index): DonutLabel => {
      const labelY = heights[index] ?? 0;
      // A label that was moved away from its neighbours must not overlap the ring, not even with
      // its top or bottom edge.
      const nearestEdge = Math.max(0, Math.abs(labelY) - LINE_HEIGHT / 2);
      const end = Math.max(Math.abs(x) * outer + ARM_LENGTH, halfWidthAt(nearestEdge, outer));
      return {
        text,
        isLeft,
        line: [
          [x * radius, y * radius],
          [direction * (end - ARM_LENGTH), labelY],
          [direction * end, labelY],
        ],
      };
    });
  });
}
